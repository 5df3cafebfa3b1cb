#include "engine/Assets.h"
#include "game/data/DataRepositoryAsset.h"
#include "kit/CritterWorld.h"
#include "kit/GameLog.h"

#include <gtest/gtest.h>

// Whatever the logs say here, a player would find in the game: a species without skills to draw, a skill without an icon,
// a rank without a value.
TEST(GameData, EverySpeciesComesToLife) {
	Catalogue::Open({"build/content"});
	auto data = FromJson<DataRepositoryAsset>(Catalogue::Read("default", ".json"));
	CritterWorld world;
	world.economyData = std::move(data.economyRepository);
	world.characters = std::move(data.characterRepository);
	world.skills = std::move(data.characterSkills);
	world.skillSlots = std::move(data.critterSkillSlotSystemRepository);
	world.skillStatData = std::move(data.skillStatRepository);
	world.itemBalance = std::move(data.characterItemRepository);
	world.equipmentData = std::move(data.equipmentDictionary);
	world.growth = FromJson<StatsMultiplierDictionary>(Catalogue::Read("StatsMultiplierDictionary", ".json"));

	const GameLog log;
	ASSERT_FALSE(world.characters.characterInformationList.empty());
	for (const auto& species : world.characters.characterInformationList) {
		const std::string& id = species->id;
		const auto critter = world.Live(id, 9);
		EXPECT_GT(critter->powerScore().value(), 0) << id;
		critter->Dispose();
	}
	for (const std::string& line : log.lines) ADD_FAILURE() << line;
}
