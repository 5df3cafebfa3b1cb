#include "BattleFixture.h"
#include "base/text/Format.h"
#include "game/campaign/AreaData.h"
#include "game/campaign/AreaRepository.h"
#include "game/battle/fighters/IEnemyManager.h"
#include "game/campaign/AreaIndex.h"

// Fights of five against five and against each land's boss. With PICTURES=folder they leave strips to look at.
class BattlePicturesLong : public BattleFixture {
protected:
	Team Party(int level) {
		return {MakeCritter("fox", {"fiery_impact", "fire_fang"}, level),
			MakeCritter("camel", {"rock_smash", "rock_punch"}, level),
			MakeCritter("hedgehog", {"leaf_throw", "spikesurge"}, level),
			MakeCritter("chicken", {"ember_spit", "campfire_song"}, level),
			MakeCritter("axolotl", {"splash", "cold_jet"}, level)};
	}

	void Strip(const std::string& name, int pictures, double interval) {
		for (int picture = 0; picture < pictures; ++picture) {
			Picture(Format("{0}-{1:00}", name, picture));
			Wait(interval);
		}
	}
};

TEST_F(BattlePicturesLong, FiveAgainstFive) {
	Team enemies;
	for (const char* id : {"wild_goat", "wild_bat", "wild_pig", "wild_frog", "wild_bee"}) enemies.push_back(MakeEnemy(id, 50));
	Fight(Party(14), enemies);
	Strip("melee", 12, 0.9);
	EXPECT_TRUE(PlayUntil([&] { return victories + defeats == 1; }));
}

TEST_F(BattlePicturesLong, EachLandWithItsBoss) {
	for (const auto& area : Get<AreaRepository>().areaList) {
		Team enemies;
		for (const EnemyCountData& entry : area->levels.back().bossWave.enemyCountDatas)
			enemies.push_back(MakeEnemy(entry.enemyAreaData.critterId, 20, enemies.empty()));
		Fight(Party(20), enemies, area->scenarioPrefabAddress.address);
		scene->ShowChest(true);
		Wait(3.9);
		Picture(Format("land-{0:00}", area->index));
	}
}

TEST_F(BattlePicturesLong, EachDungeonBoss) {
	for (const char* boss : {"den_mushroom", "den_iron", "den_frost"}) {
		Fight(Party(20), {MakeEnemy(boss, 30, true)}, "frost_caves", boss);
		Strip(boss, 4, 2.1);
	}
}
