#include "data/DataSet.h"

#include "content/MergeTexts.h"
#include "content/Stamps.h"
#include "content/Texts.h"
#include "data/Critters.h"
#include "kit/TestFolder.h"
#include "velmora/base/Exception.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace {

using namespace Data;

class DataSetTest : public testing::Test {
protected:
	Table Read(const std::string& name, const std::string& content) {
		Content::WriteFile(folder.path() + "/" + name, content);
		return Table(folder.path() + "/" + name);
	}

	TestFolder folder;
};

std::string FaultOf(const auto& work) {
	try {
		work();
	} catch (const FormatException& fault) {
		return fault.message();
	}
	return {};
}

} // namespace

TEST_F(DataSetTest, TablesAreReadChangedAndFaultsNamed) {
	Table table = Read("pets.csv", "Id,Hp,Food\r\ncat,12,\"fish, \"\"fresh\"\"|milk\"\r\ndog,x,\r\n");
	EXPECT_EQ(table["cat"].Parts("Food"), (std::vector<std::string>{"fish, \"fresh\"", "milk"}));
	EXPECT_EQ(FaultOf([&] { table["dog"].Number("Hp"); }), "pets.csv, dog, Hp: expected a number instead of \"x\"");
	EXPECT_EQ(FaultOf([&] { table["cat"]["Age"]; }), "pets.csv, cat, Age: expected a column of that name");
	EXPECT_EQ(FaultOf([&] { Read("two.csv", "Id\na\na\n"); }), "two.csv: two rows are called a");

	table.Change(Read("changes.csv", "Id,Food,Hp\ndog,,7\nowl,mice,5\n"));
	EXPECT_EQ(table["dog"].Number("Hp"), 7);
	EXPECT_EQ(table["cat"].Number("Hp"), 12);
	EXPECT_EQ(table["owl"]["Food"], "mice");
}

TEST_F(DataSetTest, TheShippedTablesMakeADataSetAndAMistakeInThemNamesItsCell) {
	Tables shipped;
	for (const auto& file : std::filesystem::directory_iterator("content/data")) {
		if (file.path().extension() == ".csv") shipped.emplace(file.path().stem(), Table(file.path()));
	}
	const Texts texts = Content::TextsIn("en", "content");
	EXPECT_EQ(FaultOf([&] { DataSet(shipped, texts); }), "");
	EXPECT_EQ(FaultOf([&] { DataSet(shipped, Content::TextsIn("pt-BR", "content")); }), "") << "in Portuguese";

	const struct {
		std::string table, changes, fault;
	} mistakes[] = {
		{"areas", "scenario,captureCritterPercentages\nclover_meadow,pig\n",
			"areas.csv, clover_meadow, captureCritterPercentages: expected critters such as pig:0.25"},
		{"economy", "field,value\nxpPerWave,5\n", "economy.csv, xpPerWave, value: expected more numbers"},
		{"economy", "field,value\nenemyLevelSpan,0\n",
			"economy.csv, dungeonLevels, value: expected an enemy level that the campaign reaches"},
		{"economy", "field,value\ndungeonRelicRank,0|1|1|1\n",
			"economy.csv, dungeonRelicRank, value: expected at least one level for each rank"},
		{"economy", "field,value\nStartingGems,1|x:2\n",
			"economy.csv, StartingGems, value: expected names for all numbers or for none"},
		{"species", "Id,Hp\nchicken,many\n", "species.csv, chicken, Hp: expected a number instead of \"many\""},
		{"dungeons", "Id,boss\nfrost_larder,nobody\n",
			"dungeons.csv, frost_larder, boss: expected the name of a row in enemies.csv"},
		{"badges", "Id,ConditionValue\narea_0,12\n",
			"badges.csv, area_0, ConditionValue: expected a whole number from 0 to 11"},
		{"badges", "Id,ConditionValue\nevolve_3,9\n",
			"badges.csv, evolve_3, ConditionValue: expected a whole number from 1 to 5"},
		{"badges", "Id,Condition\nbonks,BattleWinCondition\n",
			"badges.csv, bonks, Condition: expected one that the game counts: CampaignAreaCondition, "
			"CritterBreedCondition, CritterEvolvedCondition, DungeonCompletionCondition, MobKillCondition"},
	};
	for (const auto& each : mistakes) {
		Tables changed = shipped;
		changed.at(each.table).Change(Read("changes.csv", each.changes));
		EXPECT_EQ(FaultOf([&] { DataSet(changed, texts); }), each.fault);
	}
}

TEST_F(DataSetTest, MergesFollowFromTheirParents) {
	const std::string columns = "Id,Rarity,Range,Traits,Role,Hp,Attack,Defense,Speed,Accuracy,Resistance,"
								"CriticalChance,CriticalDamage,Size,body\n";
	Tables tables;
	tables.emplace("species",
		Read("species.csv",
			columns +
				"pig,Common,Melee,Brute,Tank,101,50,90,60,5,45,8,50,1.1,3\n"
				"bee,Epic,Ranged,Air,Fighter,80,70,60,100,5,30,17,60,1,1\n"
				"ant,Common,Melee,Brute,Fighter,80,70,60,100,5,30,17,60,1,3\n"
				"ant_bee,,Ranged,,Support,,,,,,,,,,\n"));
	tables.emplace("skills",
		Read("skills.csv",
			"Id,pool,Traits,RangeAvailability,RoleAvailability\n"
			"bump,Base,Brute,Melee,\nbuzz,Base,Air,,\npoke,Base,,,Tank\n"));
	tables.emplace("economy", Read("economy.csv", "field,value\nStarterCharacters,pig\nmergeBonus,1.03\n"));
	const Texts texts{{"character_pig_name", "Pig"}, {"character_bee_name", "Bee"}, {"character_ant_name", "Ant"},
		{"character_bee_pig_name", "Bepig"}, {"character_ant_bee_name", "Antbee"}, {"character_ant_pig_name", "Antig"}};
	const JsonValue species = Species(tables, texts);

	std::vector<std::string> ids;
	for (const JsonValue& each : species["CharacterInformationList"].items()) ids.push_back(each["Id"].AsText());
	EXPECT_EQ(ids, (std::vector<std::string>{"pig", "bee", "ant", "ant_bee", "ant_pig", "bee_pig"}));
	const JsonValue& healer = species["CharacterInformationList"].items()[3];
	EXPECT_EQ(healer["Role"].AsText() + healer["Range"].AsText(), "SupportRanged");
	const JsonValue& merge = species["CharacterInformationList"].items()[5];
	const JsonValue expected = JsonValue::Parse(
		R"({"Id": "bee_pig", "Name": "Bepig", "Rarity": "Epic", "Range": "Melee",
		"Traits": "Air,Brute", "Role": "Tank", "Hp": 93, "Attack": 62, "Defense": 77, "Speed": 80, "Accuracy": 5,
		"Resistance": 38, "CriticalChance": 12, "CriticalDamage": 55, "Size": 1.1, "SpeciesPassiveId": "passive_bee",
		"BaseSkillPool": ["buzz", "bump", "poke"], "SecondSkillPool": [], "ThirdSkillPool": [],
		"BabySprite": "bee_pig.baby", "AdultSprite": "bee_pig", "DexNumber": 6})");
	EXPECT_EQ(merge, expected) << merge.Write();

	Texts faulty = texts;
	faulty.erase("character_bee_name");
	faulty.erase("character_ant_bee_name");
	faulty["character_bee_pig_name"] = "Antig";
	EXPECT_EQ(FaultOf([&] { Species(tables, faulty); }),
		"Each critter needs a name of its own in the texts:\n  character_bee_name is missing\n"
		"  character_bee_pig_name is \"Antig\", as is character_ant_pig_name\n"
		"  ant_bee has none until both its parents have a character_<id>_description, a joke in two halves with | "
		"between them");
}

TEST_F(DataSetTest, MergesHaveHalfOfEachName) {
	std::map<std::string, std::string> texts{{"character_owl_name", "Coruja"}, {"character_cat_name", "Leão"},
		{"character_owl_description", "Reads|, but only at night."}, {"character_cat_description", "Naps| and purrs."}};
	Content::AddMergeTexts(texts);
	EXPECT_EQ(texts["character_cat_owl_name"], "Leuja");
	EXPECT_EQ(texts["character_cat_owl_description"], "Naps, but only at night.");
	EXPECT_EQ(texts["character_cat_description"], "Naps and purrs.");
}

// The pictures of merges are put together by the same rule.
TEST(Species, HaveTheBodiesOfTheirDrawings) {
	const Table species("content/data/species.csv");
	for (const Row& row : species.rows()) {
		if (!row.Has("body")) continue;
		const std::string drawing = Content::ReadFile("content/critters/" + row.name() + ".svg");
		EXPECT_TRUE(drawing.contains("data-weights=\"body:" + row["body"] + " ") ||
			drawing.contains("data-weights=\"body:" + row["body"] + "\""))
			<< row.name();
	}
}
