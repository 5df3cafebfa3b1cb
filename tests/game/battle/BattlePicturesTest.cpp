/*
 * Plays staged fights and takes pictures at fixed intervals, for people to judge by eye. Party
 * supplies the same five critters at a chosen level, while each test picks enemies and scenery.
 * Only the first test checks a result of its own; the others rely on the fixture, which fails them
 * for logged failures.
 */
#include "BattleFixture.h"
#include "game/campaign/AreaData.h"
#include "game/campaign/AreaRepository.h"
#include "game/critters/CharacterInstance.h"
#include "velmora/base/text/Format.h"

// Fights of five against five and against each land's boss. With PICTURES=folder they leave strips to look at.
class BattlePicturesLong : public BattleFixture {
protected:
	static Critter Grown(Critter critter) {
		static_cast<CharacterInstance&>(*critter->instance()).SetRank(3);
		// The rank is set directly on the instance, so its handler has to be told of the change.
		critter->TriggerCharacterInstanceChanged();
		return critter;
	}

	Team Party(int level) {
		return {Grown(MakeCritter("fox", {"fiery_impact", "fire_fang"}, level)),
			Grown(MakeCritter("camel", {"rock_smash", "rock_punch"}, level)),
			MakeCritter("hedgehog", {"leaf_throw", "spikesurge"}, level),
			Grown(MakeCritter("chicken", {"ember_spit", "campfire_song"}, level)),
			MakeCritter("axolotl", {"splash", "cold_jet"}, level)};
	}
};

TEST_F(BattlePicturesLong, FiveAgainstFive) {
	Team enemies;
	for (const char* id : {"wild_goat", "wild_bat", "wild_pig", "wild_frog", "wild_bee"})
		enemies.push_back(MakeEnemy(id, 65));
	Fight(Party(14), enemies);
	// This alone plays 12 times 0.9, or 10.8 seconds of the fight.
	Strip("melee", 12, 0.9);
	EXPECT_TRUE(PlayUntil([&] { return victories + defeats == 1; }));
}

TEST_F(BattlePicturesLong, EachLandWithItsBoss) {
	for (const auto& area : Get<AreaRepository>().areaList) {
		Team enemies;
		for (const EnemyCountData& entry : area->levels.back().bossWave.enemyCountDatas)
			enemies.push_back(MakeEnemy(entry.enemyAreaData.critterId, 20, enemies.empty()));
		Fight(Party(20), enemies, area->scenarioPrefabAddress.address);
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
