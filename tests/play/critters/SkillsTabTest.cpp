#include "game/config/RemoteConfig.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/information/CharacterInfoTabsViewController.h"
#include "game/data/Economy.h"
#include "game/data/FeatureFlags.h"
#include "game/requests/IBrokerReader.h"
#include "game/roster/IRosterReader.h"
#include "game/save/storages/TutorialStorage.h"
#include "game/skills/NewSkillHandler.h"
#include "game/skills/screens/tab/CharacterSkillsViewController.h"
#include "game/skills/screens/tooltips/SkillCooldownText.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "kit/CacheComparison.h"
#include "kit/SaveBuilder.h"
#include "kit/TestPlayer.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/picture/Image.h"

#include <gtest/gtest.h>

namespace {

constexpr int OfferedSlot = 2; // opens at level 5
constexpr std::int64_t Coins = 100000;

class Selection : public ICharacterSelectionHandler {
public:
	IEventBinder<std::shared_ptr<NewCharacterHandler>>& selectedCharacterBinder() override { return selected; }
	void Set(std::int32_t) override {}

	BindableEvent<std::shared_ptr<NewCharacterHandler>> selected;
};

// The information tabs of one critter, under the popups of the real game.
class SkillsTab : public testing::Test {
protected:
	SkillsTab() {
		critter = player.Get<IRosterReader>().GetCharacterHandler(critterId);
		selection->selected.Set(critter);
		stage = &Object::Make("Bench", player.WaitFor("MainView").FindNamed("CelebrationLayer"));
		Rectangle& area = stage->Add<Rectangle>();
		area.SetSize({1080, 542});
		tabs = player.Get<ViewControllerFactory>().CreateCharacterInfoTabs(nullptr, selection);
		const auto load = tabs->Load(stage, {});
		player.WaitUntil("the tabs", [&] { return load.isEnded(); });
	}
	~SkillsTab() override { tabs->Dispose(); }

	void PressLearn() {
		player.Tap("Bench/Skill3");
		player.Wait(0.3);
		player.Tap("Bench/Learn");
	}
	void ExpectPaidOnce() {
		EXPECT_TRUE(critter->skills()[OfferedSlot]->isPurchased());
		const std::int64_t left = Coins - player.Get<Economy>().SkillUnlockCost(OfferedSlot);
		EXPECT_TRUE(player.Get<IBrokerReader>().Has(ItemType::SoftCurrency, left));
		EXPECT_FALSE(player.Get<IBrokerReader>().Has(ItemType::SoftCurrency, left + Coins / 100));
		EXPECT_EQ(CompareCachesWithSave(player.scope()), "");
	}
	void UseRoulette() { player.Get<RemoteConfig>().featureFlags().newSkillUnlockMotion = true; }

	std::string critterId;
	TestPlayer player{PreparedSave::AfterLessons, [this](SaveBuilder& save) {
						  save.SetAmount(ItemType::SoftCurrency, Coins);
						  save.Load<TutorialStorage>().freeSkillPurchased = true;
						  critterId = save.AddCritter("fox", 5).uniqueId();
					  }};
	std::shared_ptr<NewCharacterHandler> critter;
	std::shared_ptr<Selection> selection = std::make_shared<Selection>();
	Ref<Object> stage;
	std::shared_ptr<CharacterInfoTabsViewController> tabs;
};

TEST_F(SkillsTab, TooltipsFollowThePresses) {
	player.Tap("Bench/Skill2");
	player.Wait(0.3);
	EXPECT_TRUE(player.Sees("Bench/SkillDescription"));
	player.Picture("skills-tooltip");
	player.Tap("Bench/Skill2");
	player.WaitUntilGone("Bench/SkillDescription");

	player.Tap("Bench/Skill6");
	EXPECT_EQ(player.TextOf("Bench/Requirement"), "Opens at level 19");
	player.TapAt({540, 1250});
	player.WaitUntilGone("Bench/Requirement");

	player.Tap("Bench/XpBar");
	EXPECT_EQ(player.TextOf("Bench/TooltipButton"), "Level up");
	player.TapAt({540, 1250});

	player.Tap("Bench/SimpleEquipment");
	EXPECT_EQ(tabs->value(), CharacterInfoTabType::SimpleEquipment);
	EXPECT_FALSE(player.Sees("Bench/Skill1"));
	EXPECT_FALSE(tabs->GetEquipmentsTabUIPosition());
}

TEST_F(SkillsTab, ThePopupKeepsTheSkillSecretUntilItCloses) {
	PressLearn();
	player.WaitFor("SkillUnlockPopupView");
	player.Wait(1);
	player.Picture("skills-drum");
	EXPECT_NE(player.WaitFor("Drum").FindNamed("Piece2")->Find<Image>()->sprite(), Sprite::Find("look/question"));
	player.Tap("TapArea");
	player.WaitFor("SkillUnlockPopupView/Details", 0.5);
	EXPECT_EQ(player.WaitFor("Piece1").Find<Image>()->sprite(), critter->SkillIconProvider(OfferedSlot)->sprite());
	EXPECT_FALSE(critter->skills()[OfferedSlot]->isPurchased());
	player.Tap("TapArea");
	player.WaitFor("Bench/SkillDescription");
	ExpectPaidOnce();
}

TEST_F(SkillsTab, LeftAloneTheDrumStopsOnTheBoughtSkill) {
	PressLearn();
	player.WaitFor("SkillUnlockPopupView/Details");
	const Object& front = player.WaitFor("Piece1", 0.1);
	EXPECT_EQ(front.Find<Image>()->sprite(), critter->SkillIconProvider(OfferedSlot)->sprite());
	EXPECT_NEAR(front.transform().worldPosition().y, player.WaitFor("Drum").transform().worldPosition().y, 1);
}

TEST_F(SkillsTab, TheRouletteIgnoresPressesAndEndsOnTheSkill) {
	UseRoulette();
	PressLearn();
	player.Wait(1);
	player.Tap("Bench/Skill2");
	player.Picture("skills-roulette");
	const auto skills = tabs->GetViewController<CharacterSkillsViewController>(CharacterInfoTabType::Skills);
	EXPECT_EQ(skills->value(), OfferedSlot);
	skills->UnlockSelectedSkill();
	player.Wait(1.45);
	player.Picture("skills-reveal");
	player.WaitFor("Bench/SkillDescription");
	ExpectPaidOnce();
}

TEST_F(SkillsTab, APaidSkillSurvivesTheEndOfTheTab) {
	UseRoulette();
	PressLearn();
	tabs->Dispose();
	player.Step(2);
	ExpectPaidOnce();
}

TEST_F(SkillsTab, TheFirstRunLayoutExplainsInItsPanel) {
	Object& panel = player.Show("NewGameSkillsView");
	const auto skills = player.Get<ViewControllerFactory>().CreateCharacterSkills(
		selection, nullptr, panel.Find<CharacterSkillsView>(), CharacterSkillsViewType::NewGame);
	tabs->Disable();
	player.Tap("NewGameSkillsView/Skill2");
	EXPECT_TRUE(player.Sees("NewGameSkillsView/Known"));
	player.Picture("skills-first-run");
	player.Tap("NewGameSkillsView/Skill3");
	EXPECT_EQ(player.TextOf("NewGameSkillsView/Wish"), critter->name() + " can learn a new skill!");
	player.Tap("NewGameSkillsView/Skill6");
	EXPECT_FALSE(player.Sees("NewGameSkillsView/Known") || player.Sees("NewGameSkillsView/Wish"));
	skills->Dispose();
}

TEST(SkillCooldown, HasADecimalPlaceOnlyWhenItNeedsOne) {
	EXPECT_EQ(CooldownNumber(2.5f * (1 - 0.2f)), "2");
	EXPECT_EQ(CooldownNumber(2.5f * (1 - 0.4f)), "1.5");
	EXPECT_EQ(CooldownNumber(4.98f), "5");
	SetPlayerRegion("pt-BR");
	EXPECT_EQ(CooldownNumber(1.5f), "1,5");
	SetPlayerRegion("en-US");
}

TEST(CampaignSkillsTab, FollowsThePartySlots) {
	TestPlayer player(PreparedSave::MiddleGame);
	const auto& roster = player.Get<IRosterReader>();
	player.Tap("PartySlotsView/Slot2");
	EXPECT_EQ(
		player.TextOf("CharacterSkillsView/CritterName"), roster.GetCharacterHandler(roster.partyMembers()[1])->name());
	player.Tap("CharacterSkillsView/Skill2");
	player.Wait(0.5);
	player.Picture("skills-campaign");
	player.Tap("CharacterSkillsView/Skill2");
	player.Tap("CharacterSkillsView/TraitTable");
	player.WaitFor("TraitAffinityPopupView");
}

} // namespace
