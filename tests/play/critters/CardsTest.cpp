#include "game/critters/CharacterFactory.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/cards/AdvancedCharacterCardViewController.h"
#include "game/critters/screens/cards/CharacterCardRecycler.h"
#include "game/critters/screens/cards/PartyCharacterCardViewController.h"
#include "game/critters/screens/details/CharacterDetailsPopupViewController.h"
#include "game/critters/screens/presenter/RarityParticles.h"
#include "game/data/Economy.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/equipment/screens/cards/EquipmentCardViewController.h"
#include "game/equipment/screens/cards/EquipmentDetailsPopupViewController.h"
#include "game/equipment/screens/cards/EquipmentSetTooltip.h"
#include "game/events/SkillPerformedEvent.h"
#include "game/rewards/Reward.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/AppDateTime.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/wallet/screens/ItemCardViewController.h"
#include "kit/SaveBuilder.h"
#include "kit/TestPlayer.h"
#include "velmora/engine/motion/ParticleSystem.h"
#include "velmora/engine/ui/Rectangle.h"

#include <gtest/gtest.h>

namespace {

class Cards : public testing::Test {
protected:
	~Cards() override { controllers.Dispose(); }

	std::shared_ptr<NewCharacterHandler> Member(int index) {
		return roster.GetCharacterHandler(roster.partyMembers()[index]);
	}
	template<class Controller>
	std::shared_ptr<Controller> Keep(std::shared_ptr<Controller> controller) {
		controllers.Add(controller);
		return controller;
	}
	// Under the popups.
	Object& Place(Vector2 position) {
		Object& place = Object::Make("Place", player.WaitFor("MainView").FindNamed("CelebrationLayer"));
		place.Add<Rectangle>().SetAnchoredPosition(position);
		return place;
	}

	TestPlayer player{PreparedSave::MiddleGame};
	IRosterReader& roster = player.Get<IRosterReader>();
	ViewControllerFactory& factory = player.Get<ViewControllerFactory>();
	Disposables controllers;
};

TEST_F(Cards, APooledViewComesBackAsGoodAsNew) {
	const auto first = factory.CreateCharacterCard();
	first->LoadSync(&Place({}));
	first->SetCharacter(Member(0));
	first->SetLocked(true);
	first->SetSellState(true);
	EXPECT_EQ(first->view->object().FindNamed("State")->Find<Image>()->sprite(), Sprite::Find("items/icon-coin"));
	first->view->RemoveAllListeners();
	const Ref<CharacterCardView> view = first->view;
	first->Dispose();

	const auto second = Keep(factory.CreateCharacterCard());
	second->LoadSync(&Place({}));
	first->Disable();
	ASSERT_EQ(second->view, view);
	second->SetCharacter(Member(1));
	EXPECT_EQ(second->layout(), CardLayout::BasicWithGender);
	second->PresentDetailsOnPress();
	player.Tap(view->object());
	EXPECT_EQ(player.TextOf("CharacterDetailsPopupView/Title"), Member(1)->name());
}

class RosterAdapter : public IVirtualGridHandler {
public:
	RosterAdapter(CharacterCardRecycler& cards, const IRosterReader& roster) : cards(cards) {
		for (const auto& [id, critter] : roster.roster()) critters.push_back(critter);
	}
	void OnCellBecameVisible(int index, VirtualGridCellContainer& cell) override {
		cards.Fill(cell).SetCharacter(critters[index % critters.size()]);
		views.insert(cell.content());
	}
	void OnCellBecameInvisible(int, VirtualGridCellContainer& cell) override { cards.Recycle(cell); }
	void OnCellUpdate(int, VirtualGridCellContainer&) override {}

	CharacterCardRecycler& cards;
	std::vector<std::shared_ptr<NewCharacterHandler>> critters;
	std::set<Object*> views;
};

TEST_F(Cards, AGridReusesItsCardsAndGetsTheirTaps) {
	const auto cards = Keep(Make<CharacterCardRecycler>(factory));
	const auto adapter = std::make_shared<RosterAdapter>(*cards, roster);
	Object& list = player.Show("VirtualGridFace");
	list.SetName("Cards");
	auto& grid = *list.FindInChildren<VirtualVerticalGridScrollV2>();
	grid.Initialize(adapter, 500, {175, 175}, {30, 30}, {35, 35}, 0, VirtualGrid::Motion::Bounce);
	int tapped = -1;
	grid.onCellTapped().Bind([&](int index) { tapped = index; });
	player.Wait(1);
	player.Picture("cards-grid");
	player.Tap(*grid.GetCellContainer(2)->content());
	EXPECT_EQ(tapped, 2);

	player.ScrollUntil("Cards", [&] { return grid.GetCellContainer(200) != nullptr; });
	EXPECT_LT(adapter->views.size(), 90u);
	list.Destroy();
}

TEST_F(Cards, AMotherRestsUntilHerCountdownEnds) {
	const auto mother = player.Get<CharacterFactory>().InstantiateCharacter("fox", {});
	mother->SetGender(Gender::Female);
	const auto card = Keep(factory.CreateCharacterCard());
	card->LoadSync(&Place({}));
	const auto showAfter = [&](double seconds) {
		mother->SetLastBreed((AppDateTime::UtcNow() - TimeSpan::FromSeconds(seconds)).ticks());
		card->SetSavedCharacter(mother);
		card->EnableBreedOverlay();
		return player.TextOf("Place/Countdown");
	};
	EXPECT_EQ(showAfter(10), "3h 59m");
	EXPECT_EQ(showAfter(player.Get<Economy>().BreedingCooldown() - 2.5), "00:02");
	player.WaitUntilGone("Place/Countdown", 3);
}

TEST_F(Cards, APartyCardFollowsItsCritterThroughABattle) {
	Object& slot = player.Show("PartyCharacterCard");
	slot.SetName("Sample");
	const auto card = Keep(factory.CreatePartyCharacterCard(slot.Find<PartyCharacterCard>()));
	card->view->SetAsPurchased();
	card->SetCharacter(Member(0));
	EXPECT_FALSE(card->SetCharacterShuffle(Member(0)));

	const auto cast = [&](int member, bool isMulticast) {
		SkillPerformedEvent::Trigger(SkillPerformed{Member(member)->skills()[1],
			{.characterUniqueId = Member(member)->uniqueId(), .isMulticast = isMulticast}});
	};
	cast(1, false);
	cast(0, true);
	EXPECT_EQ(slot.FindNamed("Tips")->children().size(), 2u);
	player.Wait(0.5);
	// The next name would be printed over the one before.
	cast(0, false);
	EXPECT_EQ(slot.FindNamed("Tips")->children().size(), 1u);
	player.Wait(0.5);
	Member(0)->currentHp().Set(0);
	EXPECT_TRUE(player.Sees("Sample/KnockedOut"));
	player.Picture("cards-party");

	// The second change cuts the first one short.
	EXPECT_TRUE(card->SetCharacterShuffle(nullptr));
	EXPECT_TRUE(card->SetCharacterShuffle(Member(1)));
	player.Wait(3);
	EXPECT_TRUE(player.Sees("Sample/BaseCard"));
	EXPECT_FALSE(player.Sees("Sample/RemovedCard"));
	EXPECT_FALSE(player.Sees("Sample/Empty"));
	EXPECT_FLOAT_EQ(card->view->baseCard->rectangle()->anchoredPosition().y, 28);
}

TEST_F(Cards, ItemsAndRelicsOpenTheirDetails) {
	const auto item = Keep(factory.CreateItemCard());
	const auto relic = Keep(factory.CreateEquipmentCard());
	item->Load(&Place({-200, 0}), {}).Forget();
	relic->Load(&Place({200, 0}), {}).Forget();
	player.WaitUntil("both cards", [&] { return item->loaded() && relic->loaded(); });
	item->Setup(ItemType::SoftCurrency, 12500, true);
	item->PresentDetailsOnPress();
	relic->Setup(player.Get<IEquipmentsReader>().GetAllEquipments().front());
	relic->PresentDetailsOnPress();

	Object& advanced = player.Show("AdvancedCharacterCardView");
	Keep(factory.Create<AdvancedCharacterCardViewController>(
			 Ref<AdvancedCharacterCardView>(advanced.Find<AdvancedCharacterCardView>())))
		->SetCharacter(Member(0));
	player.Show("EquipmentSetTooltip")
		.Find<EquipmentSetTooltip>()
		->Setup("Picnic", "2 pieces: + 15% health", {740, 1100});
	player.Wait(0.5);
	player.Picture("cards-kinds");

	player.Tap(*item->viewObject());
	EXPECT_TRUE(player.WaitFor("ItemDetailsPopupView").isActive());
	player.Wait(0.5);
	player.Back();
	player.Tap(*relic->viewObject());
	player.WaitFor("EquipmentDetailsPopupView");
}

TEST_F(Cards, DetailsAreMadeFromRewards) {
	Reward relic(RewardType::Equipment, "LifePercentage", 1);
	relic.DraftEquipmentReward(player.Get<Economy>());
	auto& popups = player.Get<PopupFactory>();
	popups.Show(EquipmentDetailsPopupViewController::ForReward(factory, relic, {}), PopupFactory::DetailPresentation);
	player.WaitFor("EquipmentDetailsPopupView/SetEffect");
	popups.Show(CharacterDetailsPopupViewController::ForReward(factory, Reward(RewardType::Character, "fox", 1), {}),
		PopupFactory::DetailPresentation);
	EXPECT_EQ(player.TextOf("CharacterDetailsPopupView/Title"), "Fox");
}

TEST_F(Cards, TheHatchedCritterShowsItsSkillsAndIsKept) {
	player.Get<PopupFactory>().OpenCharacterPresenter(Member(0), CharacterPresenterType::Hatch);
	player.Wait(1.8);
	player.Picture("hatch-burst");
	player.Wait(1);
	player.Picture("hatch-done");
	player.Tap("CharacterPresenterView/Skill2");
	player.WaitFor("CharacterPresenterView/SkillDescription");
	player.Tap("CharacterPresenterView/Keep");
	player.Step(2);
	EXPECT_FALSE(player.Sees("CharacterPresenterView"));
}

TEST_F(Cards, ImpatienceWithAnEggDoesNotHideWhoHatches) {
	const std::function<void()> ways[] = {[&] { player.TapAt({540, 900}); }, [&] { player.Back(); }};
	for (const auto& hurry : ways) {
		player.Get<PopupFactory>().OpenCharacterPresenter(Member(0), CharacterPresenterType::Hatch);
		player.WaitFor("CharacterPresenterView/Egg");
		while (!player.CanTap("CharacterPresenterView/Keep")) {
			hurry();
			player.Step(2);
			player.Picture("hatch-skipped");
			ASSERT_TRUE(player.Sees("CharacterPresenterView"));
		}
		player.Wait(1);
		hurry();
		player.Step(2);
		EXPECT_FALSE(player.Sees("CharacterPresenterView"));
	}
}

TEST_F(Cards, CommonCrittersGetAThirdOfTheParticlesButNeverNone) {
	auto& particles = Place({}).Add<ParticleSystem>();
	particles.emission = {{0, 30}};
	particles.bursts = {{.count = 2}, {.count = 30}};
	ApplyRarity(particles, Rarity::Common);
	EXPECT_FLOAT_EQ(particles.emission.At(0), 10);
	EXPECT_EQ(particles.bursts[0].count, 1);
	EXPECT_EQ(particles.bursts[1].count, 10);
}

} // namespace
