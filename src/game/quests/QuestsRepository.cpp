/*
 * Derives the lookups by difficulty and by id from the configured quests. Prepare has to run after
 * the configuration is filled and before the lookups are used.
 */
#include "game/quests/QuestsRepository.h"

#include "game/rewards/RewardPack.h"
#include "game/tables/Lookup.h"
#include "velmora/base/records/Members.h"

namespace critters {

void QuestsConfig::Prepare() {
	// Without this, preparing a second time would list each quest twice.
	questsByDifficulty.Clear();
	for (const std::shared_ptr<QuestData>& quest : quests) questsByDifficulty[quest->difficulty].push_back(quest);
}

void QuestsConfig::List(Members& m) {
	m("EasyQuestsCount", easyQuestsCount)("MediumQuestsCount", mediumQuestsCount)("HardQuestsCount", hardQuestsCount);
	m("MustHaveQuests", mustHaveQuests)("NewPlayerQuests", newPlayerQuests)("Quests", quests);
	m("CompletionRewards", completionRewards);
}

void QuestsRepository::Prepare() {
	dailyQuestsConfig.Prepare();
	// Keys each daily quest by its type and difficulty, the id that saved progress refers to.
	FillLookup(questMap, dailyQuestsConfig.quests, &QuestData::id);
}

void QuestsRepository::List(Members& m) {
	m("dailyQuestsConfig", dailyQuestsConfig)("weeklyQuestsConfig", weeklyQuestsConfig);
}

} // namespace critters
