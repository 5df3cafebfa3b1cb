/*
 * Makes every species from the built game data, then builds the critter factory through the
 * container. The first test fills the kit's world with the real repositories and turns each logged
 * line into a failure, while the second registers the kit's objects in a scope and asks it for the
 * factory. Both open the catalogue at a relative path, so they need the built content below the
 * working directory.
 */
#include "game/config/DataRepositoryAsset.h"
#include "game/critters/RegisterCritters.h"
#include "kit/CritterWorld.h"
#include "kit/GameLog.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/injection/Container.h"

#include <gtest/gtest.h>

// Whatever the logs say here, a player would find in the game: a species without skills to draw, a skill without an
// icon, a rank without a value.
TEST(GameData, EverySpeciesComesToLife) {
	Catalogue::Open({"build/content"});
	auto data = FromJson<DataRepositoryAsset>(Catalogue::Read("default", ".json"));
	CritterWorld world;
	// The repositories are replaced before the world is first asked for a critter.
	world.economyData = std::move(data.economyRepository);
	world.characters = std::move(data.characterRepository);
	world.skills = std::move(data.characterSkills);
	world.skillSlots = std::move(data.critterSkillSlotSystemRepository);
	world.skillStatData = std::move(data.skillStatRepository);
	world.itemBalance = std::move(data.characterItemRepository);
	world.equipmentData = std::move(data.equipmentDictionary);
	world.growth = FromJson<StatsMultiplierDictionary>(Catalogue::Read("StatsMultiplierDictionary", ".json"));

	const GameLog log;
	// With an empty list the loop below would check nothing and still pass.
	ASSERT_FALSE(world.characters.characterInformationList.empty());
	for (const auto& species : world.characters.characterInformationList) {
		// Done for merges too, before they are skipped, so that trouble in making them is still
		// logged.
		const auto saved = world.Saved(species->id, 9);
		// Merges are made of the same parts, so their pictures need not be loaded.
		if (species->id.contains('_')) continue;
		const auto critter = world.factory().CreateCharacterHandlerFromInstance(saved);
		EXPECT_GT(critter->powerScore().value(), 0) << species->id;
		critter->Dispose();
	}
	for (const std::string& line : log.lines) ADD_FAILURE() << line;
}

TEST(RegisterCritters, TheScopeMakesTheFactory) {
	Catalogue::Open({"build/content"});
	CritterWorld world;
	// Held by the world.
	const auto share = []<class T>(T& object) { return std::shared_ptr<T>(std::shared_ptr<void>(), &object); };
	const auto scope = Make<Scope>();
	Economy economy(world.economyData);
	EquipmentResourcesManager icons(world.equipmentData);
	SkillStatManager skillStats(world.skillStatData);
	scope->Instance(share(economy));
	scope->Instance(share(icons));
	scope->Instance(share(skillStats)).AlsoAs<ISkillStatProvider>();
	scope->Instance(share(world.characters));
	scope->Instance(share(world.skills));
	scope->Instance(share(world.skillSlots));
	scope->Instance(share(world.itemBalance));
	scope->Instance(share(world.equipmentData));
	scope->Instance(share(world.roster)).AlsoAs<IRosterReader>();
	scope->Instance(share(world.wallet)).AlsoAs<IWalletReader>();
	RegisterCritters(*scope);
	world.characters.Prepare();
	EXPECT_EQ(
		scope->Get<ICharacterFactory>()->InstantiateCharacter("rat", RewardSource::Store, nullptr, nullptr)->level(),
		0);
	// The economy, icons and skill stats were declared after the scope and are destroyed before
	// it, so the scope has to end while they still exist.
	scope->Dispose();
}
