#pragma once

#include <string>
#include <string_view>
#include <vector>

class Members;

struct ConversationData {
	std::string id;
	std::string text;

	void List(Members& m);
};

struct EnemyConversation {
	std::string enemyId;
	std::vector<std::string> conversations; // ids of ConversationData

	void List(Members& m);
};

// What enemies say in their speech bubbles.
struct ConversationDictionary {
	std::vector<ConversationData> conversationDatas;
	std::vector<EnemyConversation> enemyConversation;

	// The lines that ship with the game, in the player's language.
	static ConversationDictionary Load();

	// Empty for an enemy that has nothing to say.
	std::string GetRandomLineForEnemy(std::string_view enemyId) const;

	void List(Members& m);
};
