#include "game/battle/ConversationDictionary.h"

#include "velmora/base/random/RandomChoice.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/assets/ShippedData.h"
#include "velmora/platform/localization/Localizer.h"

#include <algorithm>

namespace critters {

ConversationDictionary ConversationDictionary::Load() {
	auto dictionary = ReadShipped<ConversationDictionary>("ConversationDictionary");
	for (ConversationData& line : dictionary.conversationDatas) {
		if (const std::string* text = Localizer::FindRawText(line.id)) line.text = *text;
	}
	return dictionary;
}

std::string ConversationDictionary::GetRandomLineForEnemy(std::string_view enemyId) const {
	const auto enemy = std::ranges::find(enemyConversation, enemyId, &EnemyConversation::enemyId);
	if (enemy == enemyConversation.end() || enemy->conversations.empty()) return "";
	const auto line = std::ranges::find(conversationDatas, Choose(enemy->conversations), &ConversationData::id);
	return line == conversationDatas.end() ? "" : line->text;
}

void ConversationData::List(Members& m) { m("id", id)("text", text); }
void EnemyConversation::List(Members& m) { m("enemyId", enemyId)("conversations", conversations); }

void ConversationDictionary::List(Members& m) {
	m("conversationDatas", conversationDatas)("enemyConversation", enemyConversation);
}

} // namespace critters
