/*
 * Converts quest ids to text and back, hashes them, and names the fields under which the quest
 * records are listed.
 */
#include "game/quests/QuestData.h"

#include "game/rewards/RewardPack.h"
#include "game/tables/ExactName.h"
#include "velmora/base/Exception.h"
#include "velmora/base/records/Members.h"
#include "velmora/base/text/Text.h"

namespace critters {

// The progress maps use this text as their key. FromText splits at the underscore, so the names of
// the enum values must not contain one.
std::string QuestId::ToText() const { return NameOf(questType) + "_" + NameOf(questDifficulty); }

QuestId QuestId::FromText(std::string_view text) {
	const std::vector<std::string> parts = Split(text, "_");
	const auto type = FromExactName<QuestType>(parts.front());
	const auto difficulty = FromExactName<QuestDifficulty>(parts.size() > 1 ? parts[1] : "");
	if (!type || !difficulty) throw ArgumentException(std::string(text) + " names no quest");
	return {*type, *difficulty};
}

std::uint64_t KeyHash(const QuestId& id) {
	// The type fills the upper half and the difficulty the lower, so different ids get different
	// hashes. The unsigned cast keeps a sign from spreading into the type's bits.
	return static_cast<std::uint64_t>(id.questType) << 32 | static_cast<std::uint32_t>(id.questDifficulty);
}

void QuestId::List(Members& m) { m("QuestType", questType)("QuestDifficulty", questDifficulty); }

void QuestData::List(Members& m) {
	m("Description", description)("Type", type)("Difficulty", difficulty)("TargetScore", targetScore);
	m("RewardPack", rewardPack);
}

void QuestProgress::List(Members& m) { m("QuestId", questId)("Score", score)("IsCollected", isCollected); }

} // namespace critters
