#include "data/Campaign.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "data/Formulas.h"
#include "data/Values.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"

namespace Data {

namespace {

// Maps have 600 x 1024 pixels. The road enters at the bottom and leaves at the top.
constexpr int PortalX = 300;
constexpr int EntranceY = 1000;
constexpr int ExitY = 40;

JsonValue Place(const JsonValue& x, const JsonValue& y) { return Object({{"xPosition", x}, {"yPosition", y}}); }

JsonValue Enemy(const std::string& id, const JsonValue& count, int level, const char* stageType) {
	return Object({{"enemyAreaData", Object({{"critterId", id}, {"level", level}, {"stageType", stageType}})},
		{"enemyCount", count}});
}

// Reads a list of enemies, for example "wild_pig*2,wild_duck*1".
JsonValue Pack(const Row& row, std::string_view column, const std::string& enemies, int level) {
	JsonValue pack = JsonValue::Array();
	for (const std::string& enemy : Split(enemies, ",")) {
		const std::vector<std::string> parts = Split(enemy, "*");
		if (parts.size() != 2) row.Fail(column, "enemies such as wild_pig*2");
		pack.Add(Enemy(parts[0], ValueOf(parts[1]), level, "Enemy"));
	}
	return pack;
}

// Reads the numbers of one entry, for example "50,45,5".
std::vector<double> Odds(const Row& row, int entry) {
	const std::vector<std::string> entries = row.Parts("value");
	if (static_cast<std::size_t>(entry) >= entries.size()) row.Fail("value", "odds for each difficulty");
	std::vector<double> odds;
	for (const std::string& part : Split(entries[static_cast<std::size_t>(entry)], ","))
		odds.push_back(ParseNumber(row, "value", part));
	return odds;
}

JsonValue RankWeights(const std::vector<double>& odds) {
	std::vector<Weight> weights;
	for (const double weight : odds) weights.push_back({weights.size(), weight});
	return Weights("Rank", weights);
}

JsonValue RarityWeights(const std::vector<double>& odds) {
	// Rarities are written as numbers, starting with 1 for Common.
	std::vector<Weight> weights;
	for (const double weight : odds) weights.push_back({weights.size() + 1, weight});
	return Weights("Rarity", weights);
}

class AreaWriter {
public:
	explicit AreaWriter(const Tables& tables)
		: economy(tables.at("economy")), levels(tables.at("levels").rows()), formulas(economy) {}

	JsonValue Write(const Row& area, int index) const {
		const std::string& scenario = area.name();
		// Offline rewards correspond to a number of waves at the area's middle level.
		const double middle = (index * Formulas::LevelsPerArea + 3.0) / Formulas::Stages;
		const auto awayPay = [&](const char* row) {
			const double wave = formulas.Value(row, 0) * std::pow(formulas.Value(row, 1), middle);
			return RoundHalfToEven(formulas.Value("awayWaves") * wave);
		};
		JsonValue record = Object({{"areaIndex", index}, {"name", "areas_" + std::to_string(index) + "_name"},
			{"scenarioPrefabAddress", scenario}, {"islandMenuSpriteAddress", Picture("island-" + scenario)},
			{"miniMapSprite", "map-" + scenario}, {"dexBackgroundSpriteAdress", scenario},
			{"xpAfkMode", awayPay("xpPerWave")}, {"coinsAfkMode", awayPay("coinsPerWave")},
			{"portalEntrance", Place(PortalX, EntranceY)}, {"portalExit", Place(PortalX, ExitY)}});
		Take(record, area, "gearPerHourAfkMode gearType");
		for (int level = 0; level < Formulas::LevelsPerArea; ++level)
			record["levels"].Add(Level(area, index * Formulas::LevelsPerArea + level));
		for (const std::string& critter : area.Parts("captureCritterPercentages")) {
			const std::vector<std::string> parts = Split(critter, ":");
			if (parts.size() != 2) area.Fail("captureCritterPercentages", "critters such as pig:0.25");
			record["captureCritterPercentages"].Add(
				Object({{"critterId", parts[0]}, {"encounterRate", ValueOf(parts[1])}}));
		}
		return record;
	}

private:
	JsonValue Level(const Row& area, int stage) const {
		if (static_cast<std::size_t>(stage) >= levels.size()) area.Fail("scenario", "seven rows in levels.csv");
		const Row& row = levels[static_cast<std::size_t>(stage)];
		const std::int64_t xp = formulas.XpPerWave(stage);
		const int progress = RoundUp(100.0 / formulas.WavesToBoss(stage));
		JsonValue waves = JsonValue::Array();
		for (const std::string& pack : row.Parts("waves")) {
			waves.Add(Object(
				{{"index", waves.size()}, {"EnemyCountDatas", Pack(row, "waves", pack, formulas.EnemyLevel(stage))},
					{"xpEarned", xp}, {"progressAdded", progress}, {"coinsEarned", formulas.CoinsPerWave(stage)}}));
		}
		JsonValue boss = JsonValue::Array();
		boss.Add(Enemy(row.name(), 1, formulas.EnemyLevel(stage) + 1, "Boss"));
		JsonValue record = Object({{"waves", std::move(waves)},
			{"bossWave",
				Object({{"EnemyCountDatas", std::move(boss)},
					{"xpEarned", CutToWhole<std::int64_t>(static_cast<double>(xp) * formulas.Value("bossXpWaves"))},
					{"customEnemyName", "enemies_" + row.name() + "_name"}})},
			{"Coordinate", Place(ValueOf(row["xPosition"]), ValueOf(row["yPosition"]))}});
		for (int difficulty = 0; difficulty < Formulas::Difficulties; ++difficulty) {
			const std::string column = "Difficulty" + std::to_string(difficulty) + "Rewards";
			if (row.Has(column)) record[column] = BossRewards(row, column, area["gearType"], difficulty);
		}
		return record;
	}

	JsonValue BossRewards(const Row& row, const std::string& column, const std::string& set, int difficulty) const {
		JsonValue specs = Object({{"Rewards", RewardSpecs(row, column, row[column])}});
		if (row[column].find("Equipment") == std::string::npos) return specs;
		JsonValue& equipment = specs["EquipmentDraftSpecs"];
		equipment["EquipmentSetWeights"] = Weights("Set", {{set, 1}});
		equipment["RankWeights"] = RankWeights(Odds(economy["RuneBossRankDrop"], difficulty));
		equipment["RarityWeights"] = RarityWeights(Odds(economy["RuneBossRarity"], difficulty));
		// The slots of the first items are fixed, because the tutorials need them.
		if (difficulty > 0 || !row.Has("EquipmentTypeWeights")) return specs;
		std::vector<Weight> slots;
		for (const std::string& slot : row.Parts("EquipmentTypeWeights")) {
			const std::vector<std::string> parts = Split(slot, ":");
			if (parts.size() != 2) row.Fail("EquipmentTypeWeights", "slots such as Weapon:1");
			slots.push_back({parts[0], ParseNumber(row, "EquipmentTypeWeights", parts[1])});
		}
		equipment["EquipmentTypeWeights"] = Weights("EquipmentType", slots);
		return specs;
	}

	const Table& economy;
	const std::vector<Row>& levels;
	Formulas formulas;
};

class DungeonWriter {
public:
	explicit DungeonWriter(const Tables& tables) : tables(tables), economy(tables.at("economy")), formulas(economy) {}

	JsonValue Write(const Row& dungeon) const {
		const std::string& boss = dungeon["boss"];
		JsonValue record = Object({{"Name", "dungeons_" + dungeon.name() + "_name"}, {"Enabled", true},
			{"UnlockAreaIndex", Stage(dungeon, "UnlockAreaIndex")},
			{"CardBackgroundAddress", Picture("card-" + dungeon["Id"])},
			{"BossImageAddress", Picture(tables.at("enemies").NamedBy(dungeon, "boss")["picture"])},
			{"BossAddress", boss}, {"ScenarioPrefabAddress", dungeon["scenario"]}});
		Take(record, dungeon, "Id EntryFeeType ShowEquipmentReward ShowXpReward ShowCoinsReward ShowCharmsReward");
		JsonValue difficulty = Object({{"Difficulty", 0},
			{"MinionEquipmentRarityWeights", RarityWeights(economy["dungeonRarityMinion"].Numbers("value"))},
			{"BossEquipmentRarityWeights", RarityWeights(economy["dungeonRarityBoss"].Numbers("value"))}});
		const bool dropsRelics = (dungeon["minionRewards"] + dungeon["bossRewards"]).contains("Equipment");
		for (int level = 0; level < formulas.Value("dungeonLevels", 0); ++level)
			difficulty["Levels"].Add(Level(level, dropsRelics));
		difficulty["waves"] = Waves(dungeon);
		record["Difficulties"].Add(std::move(difficulty));
		return record;
	}

private:
	// Only a dungeon that drops relics has odds for them, since the game promises whatever has odds.
	JsonValue Level(int level, bool dropsRelics) const {
		const int offset = RoundHalfToEven(formulas.Value("dungeonLevels", 2) * level);
		JsonValue record = Object(
			{{"EntryCost", 1}, {"XpMultiplier", std::pow(formulas.Value("dungeonGrowth", 1), level)},
				{"CoinsMultiplier", std::pow(formulas.Value("dungeonGrowth", 0), level)}, {"MinionLevelOffset", offset},
				{"BossLevelOffset", offset}});
		if (!dropsRelics) return record;
		record["EquipmentRankWeights"] = RankOdds(level);
		record["EquipmentSetWeights"] = SetOdds();
		return record;
	}

	// Distributes the odds around a rank that increases every few levels.
	JsonValue RankOdds(int level) const {
		const int levelsPerRank = CutToWhole(formulas.Value("dungeonRelicRank", 0));
		if (levelsPerRank < 1) economy["dungeonRelicRank"].Fail("value", "at least one level for each rank");
		const int middle = level / levelsPerRank;
		std::vector<double> odds(Formulas::Ranks);
		const auto add = [&](int rank, int entry) {
			odds[static_cast<std::size_t>(std::clamp(rank, 0, Formulas::Ranks - 1))] += formulas.Value(
				"dungeonRelicRank", entry);
		};
		add(middle, 1);
		add(middle - 1, 2);
		add(middle + 1, 3);
		return RankWeights(odds);
	}

	// Sets that no campaign area drops have higher odds.
	JsonValue SetOdds() const {
		std::vector<Weight> weights;
		for (const Row& set : tables.at("equipment").rows()) {
			const bool isDropped = std::ranges::any_of(
				tables.at("areas").rows(), [&](const Row& area) { return area["gearType"] == set.name(); });
			weights.push_back({set.name(), formulas.Value("dungeonSetWeights", isDropped ? 0 : 1)});
		}
		return Weights("Set", weights);
	}

	JsonValue Waves(const Row& dungeon) const {
		const int enemyLevel = CutToWhole(formulas.Value("dungeonLevels", 1));
		const std::vector<std::string> packs = dungeon.Parts("minionWaves");
		const std::vector<double> shares = dungeon.Numbers("shareByWave");
		if (shares.size() != packs.size() + 1) dungeon.Fail("shareByWave", "a share for each wave and the boss");
		JsonValue waves = JsonValue::Array();
		for (std::size_t i = 0; i < shares.size(); ++i) {
			const bool isBoss = i == packs.size();
			const char* rewards = isBoss ? "bossRewards" : "minionRewards";
			JsonValue enemies = JsonValue::Array();
			if (!isBoss)
				enemies = Pack(dungeon, "minionWaves", packs[i], enemyLevel);
			else if (dungeon.Has("bossHelpers"))
				enemies = Pack(dungeon, "bossHelpers", dungeon["bossHelpers"], enemyLevel);
			if (isBoss) enemies.Items().insert(enemies.Items().begin(), Boss(dungeon["boss"], enemyLevel));
			waves.Add(Object({{"Xp", Pay(dungeon, "xpWaves", formulas.XpPerWave(LikeStage()), shares[i])},
				{"Coins", Pay(dungeon, "coinWaves", formulas.CoinsPerWave(LikeStage()), shares[i])},
				{"EnemyCountDatas", std::move(enemies)},
				{"Rewards", RewardSpecs(dungeon, rewards, dungeon[rewards])}}));
		}
		return waves;
	}

	// Without a name of its own, it would be called like the boss of the campaign's first stage.
	static JsonValue Boss(const std::string& id, int level) {
		JsonValue boss = Enemy(id, 1, level, "Boss");
		boss["enemyAreaData"]["nameOverrideKey"] = "enemies_" + id + "_name";
		return boss;
	}

	// The campaign stage whose enemies have the level of the dungeon's first enemies.
	int LikeStage() const {
		int stage = 0;
		while (formulas.EnemyLevel(stage) < formulas.Value("dungeonLevels", 1)) {
			if (++stage == Formulas::Stages)
				economy["dungeonLevels"].Fail("value", "an enemy level that the campaign reaches");
		}
		return stage;
	}

	static std::int64_t Pay(const Row& dungeon, const char* waves, std::int64_t perWave, double share) {
		return RoundHalfToEven<std::int64_t>(dungeon.Number(waves) * static_cast<double>(perWave) * share / 100);
	}

	const Tables& tables;
	const Table& economy;
	Formulas formulas;
};

} // namespace

JsonValue Enemies(const Tables& tables) {
	JsonValue list = JsonValue::Array();
	for (const Row& row : tables.at("enemies").rows()) {
		JsonValue& enemy = list.Add(Object({{"name", "enemies_" + row.name() + "_name"}, {"sprite", row["picture"]}}));
		Take(enemy, row, "id Traits hp attack defense speed accuracy resistance critChance critDamage size");
		Take(enemy, row, "autoAttack skill01 skill02 passives");
	}
	return Object({{"EnemyList", std::move(list)}});
}

JsonValue Areas(const Tables& tables) {
	const AreaWriter writer(tables);
	JsonValue list = JsonValue::Array();
	for (const Row& area : tables.at("areas").rows()) list.Add(writer.Write(area, static_cast<int>(list.size())));
	return Object({{"AreaList", std::move(list)}});
}

JsonValue Difficulties(const Tables& tables) {
	JsonValue list = JsonValue::Array();
	for (int difficulty = 0; difficulty < Formulas::Difficulties; ++difficulty) {
		JsonValue& record = list.Add(Object({{"Id", difficulty}}));
		for (const Row& row : tables.at("economy").rows()) {
			if (row["record"] != "DifficultyData") continue;
			const std::vector<std::string> values = row.Parts("value");
			if (values.size() != Formulas::Difficulties) row.Fail("value", "an entry for each difficulty");
			const std::string& value = values[static_cast<std::size_t>(difficulty)];
			// In the record, the odds for ranks and rarities are a single text.
			record[row.name()] = row.name().starts_with("Rune") ? JsonValue(Replace(value, ",", "|")) : ValueOf(value);
		}
	}
	return Object({{"DifficultyList", std::move(list)}});
}

JsonValue Dungeons(const Tables& tables) {
	const DungeonWriter writer(tables);
	JsonValue list = JsonValue::Array();
	for (const Row& dungeon : tables.at("dungeons").rows()) list.Add(writer.Write(dungeon));
	return Object({{"DungeonConfigs", std::move(list)}});
}

JsonValue Features(const Tables& tables) {
	JsonValue list = JsonValue::Array();
	for (const Row& row : tables.at("features").rows()) {
		const std::string key = "features_" + row.name();
		JsonValue& feature = list.Add(Object({{"UnlockAreaIndex", Stage(row, "UnlockAreaIndex")},
			{"NameKey", key + "_name"}, {"DescriptionKey", key + "_description"},
			{"Reward",
				Object({{"RewardType", "Item"}, {"RewardId", row["RewardId"]},
					{"RewardAmount", ValueOf(row["RewardAmount"])}})}}));
		Take(feature, row, "FeatureType ShowFtueStep Category Icon");
	}
	return Object({{"FeatureUnlockInformationList", std::move(list)}});
}

} // namespace Data
