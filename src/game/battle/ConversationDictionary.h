#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace velmora {
class Members;
}

namespace critters {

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

// The lines that enemies say in speech bubbles.
struct ConversationDictionary {
	std::vector<ConversationData> conversationDatas;
	std::vector<EnemyConversation> enemyConversation;

	// Loads the game's lines in the player's language.
	static ConversationDictionary Load();

	// Returns an empty text if the enemy has no lines.
	std::string GetRandomLineForEnemy(std::string_view enemyId) const;

	void List(Members& m);
};

} // namespace critters
