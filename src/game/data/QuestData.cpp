#include "game/data/QuestData.h"

#include "base/Exception.h"
#include "base/Members.h"
#include "base/Numbers.h"
#include "base/Text.h"
#include "game/data/RewardPack.h"

#include <algorithm>

namespace {

// A name exactly as written, or a number.
template<class E>
bool ReadExactly(std::string_view text, E& value) {
	std::int64_t number = 0;
	return TryParse(text, value) && (TryParse(text, number) || NameOf(value) == text);
}

} // namespace

std::string QuestId::ToText() const { return NameOf(questType) + "_" + NameOf(questDifficulty); }

QuestId QuestId::FromText(std::string_view text) {
	const std::vector<std::string> parts = Split(text, "_");
	QuestId id;
	if (parts.size() < 2 || !ReadExactly(parts[0], id.questType) || !ReadExactly(parts[1], id.questDifficulty)) {
		throw ArgumentException(std::string(text) + " names no quest");
	}
	return id;
}

std::uint64_t KeyHash(const QuestId& id) {
	return static_cast<std::uint64_t>(id.questType) << 32 | static_cast<std::uint32_t>(id.questDifficulty);
}

void QuestId::List(Members& m) { m("QuestType", questType)("QuestDifficulty", questDifficulty); }

void QuestData::List(Members& m) {
	m("Description", description)("Type", type)("Difficulty", difficulty)("TargetScore", targetScore);
	m("RewardPack", rewardPack);
}

void QuestProgress::List(Members& m) { m("QuestId", questId)("Score", score)("IsCollected", isCollected); }
