/*
 * Builds the two top-level JSON results from the loaded tables and texts. DataSet files the output
 * of one builder function under each repository name, while Conversations walks the enemies table
 * itself and gathers the numbered texts of each enemy.
 */
#include "data/DataSet.h"

#include <utility>

#include "data/Campaign.h"
#include "data/Critters.h"
#include "data/Goals.h"
#include "data/Rules.h"
#include "data/Values.h"

namespace Data {

JsonValue DataSet(const Tables& tables, const Texts& texts) {
	return Object({
		{"DungeonsRepository", Dungeons(tables)},
		{"AreaRepository", Areas(tables)},
		{"BadgeRepository", Badges(tables)},
		{"FeatureUnlockRepository", Features(tables)},
		{"StoreRepository", Store(tables, texts)},
		{"EconomyRepository", Economy(tables)},
		{"CharacterSkills", Skills(tables)},
		{"CharacterRepository", Species(tables, texts)},
		{"AffinityRepository", Affinities(tables)},
		{"EnemyRepository", Enemies(tables)},
		{"CharacterItemRepository", RelicValues(tables)},
		{"DifficultyRepository", Difficulties(tables)},
		{"QuestsRepository", Quests(tables)},
		{"SkillStatRepository", SkillStats(tables)},
		{"CritterSkillSlotSystemRepository", SkillSlots(tables)},
		{"EquipmentDictionary", RelicSets(tables)},
	});
}

JsonValue Conversations(const Tables& tables, const Texts& texts) {
	JsonValue lines = JsonValue::Array();
	JsonValue enemies = JsonValue::Array();
	for (const Row& enemy : tables.at("enemies").rows()) {
		JsonValue own;
		// Numbers start at 1 and the search stops at the first missing key. If texts 1, 2 and 4
		// exist for an enemy, only 1 and 2 are taken, so the numbering must have no gaps.
		for (int number = 1;; ++number) {
			const std::string key = "lines_" + enemy.name() + "_" + std::to_string(number);
			const auto text = texts.find(key);
			if (text == texts.end()) break;
			lines.Add(Object({{"id", key}, {"text", text->second}}));
			own.Add(key);
		}
		// An enemy without a first text gets no entry.
		if (own.size() > 0) enemies.Add(Object({{"enemyId", enemy.name()}, {"conversations", std::move(own)}}));
	}
	return Object({{"conversationDatas", std::move(lines)}, {"enemyConversation", std::move(enemies)}});
}

} // namespace Data
