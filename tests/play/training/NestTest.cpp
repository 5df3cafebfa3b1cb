#include "game/breeding/screens/Egg.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/data/Economy.h"
#include "game/requests/IBrokerReader.h"
#include "kit/CacheComparison.h"
#include "play/training/CritterPicking.h"
#include "velmora/engine/assets/Palette.h"
#include "velmora/engine/picture/Image.h"

#include <gtest/gtest.h>

namespace {

void AddCouples(SaveBuilder& save) {
	StartAlone(save);
	AddReserve(save, "mum", "fox").SetGender(Gender::Female);
	AddReserve(save, "aunt", "pig").SetGender(Gender::Female);
	AddReserve(save, "dad", "owl").SetGender(Gender::Male);
}

void OpenNest(TestPlayer& player) {
	StopBattles(player);
	player.Tap("MenuTabView/Breed");
}

void Hatch(TestPlayer& player) {
	TapCard(player, "mum");
	TapCard(player, "dad");
	player.Tap("BreedingView/Hatch");
}

TEST(Nest, AMotherAndAFatherHatchABabyAndThenRest) {
	TestPlayer player(PreparedSave::New, AddCouples);
	OpenNest(player);
	TapCard(player, "mum");
	TapCard(player, "aunt");
	player.WaitForText("Eggs need a mom and a dad.");
	EXPECT_TRUE(CardOf(player, "aunt")->isLocked());
	EXPECT_FALSE(CardOf(player, "dad")->isLocked());
	player.Tap("LeftParent/Card");
	EXPECT_FALSE(CardOf(player, "aunt")->isLocked());

	const std::int64_t coins = player.Get<IBrokerReader>().Get(ItemType::SoftCurrency);
	Hatch(player);
	player.WaitUntil("the baby", [&] {
		EXPECT_TRUE(player.Sees("BreedingView") || player.Sees("CharacterPresenterView")) << "the battle flashes up";
		return !player.Sees("BreedingView");
	});
	for (int moment = 0; moment < 5; ++moment) {
		player.Picture("hatch-" + std::to_string(moment));
		player.Wait(0.7);
	}
	EXPECT_EQ(player.Get<IBrokerReader>().Get(ItemType::SoftCurrency), coins - player.Get<Economy>().BreedCost());
	EXPECT_EQ(CompareCachesWithSave(player.scope()), "");

	player.Reopen();
	EXPECT_EQ(player.Get<IRosterReader>().rosterSize(), 5);
	OpenNest(player);
	TapCard(player, "mum");
	player.WaitForText("needs a nap first");
}

TEST(Nest, WithoutCoinsOrRoomNothingHatches) {
	const TestPlayer::Prepare obstacles[]{
		[](SaveBuilder& save) { save.SetAmount(ItemType::SoftCurrency, 0); },
		[](SaveBuilder& save) {
			for (int count = 4; count < save.Get<Economy>().InitialRosterSlots(); ++count)
				AddReserve(save, "zz" + std::to_string(count), "snail");
		},
	};
	for (const auto& obstacle : obstacles) {
		TestPlayer player(PreparedSave::New, [&](SaveBuilder& save) {
			AddCouples(save);
			obstacle(save);
		});
		const std::int32_t size = player.Get<IRosterReader>().rosterSize();
		OpenNest(player);
		Hatch(player);
		player.WaitFor("OptionsPopupView");
		player.Back();
		player.WaitUntilGone("OptionsPopupView");
		EXPECT_TRUE(player.Sees("BreedingView/Hatch"));
		EXPECT_EQ(player.Get<IRosterReader>().rosterSize(), size);
	}
}

TEST(Nest, EverySpeciesHasAnEggOfItsOwnColours) {
	TestPlayer player(PreparedSave::New);
	Object& egg = player.Show("EggFace");
	for (const auto& species : player.Get<CharacterRepository>().characterInformationList) {
		if (species->ancestorsIds.size() > 1) continue;
		egg.Find<Egg>()->Paint(*species);
		EXPECT_NE(egg.FindNamed("Spot1")->Find<Image>()->tint(), Palette::Get("rim")) << species->id;
	}
}

} // namespace
