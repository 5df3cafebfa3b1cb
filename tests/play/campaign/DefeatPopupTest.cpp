#include "game/campaign/gameplay/IGameplayEventTrigger.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/campaign/screens/defeat/ContextualDefeatPopupView.h"
#include "game/campaign/screens/defeat/ImprovementOpportunities.h"
#include "game/data/Economy.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/requests/IBrokerWriter.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/IRosterWriter.h"
#include "game/rules/MenuTabType.h"
#include "game/save/storages/RosterStorage.h"
#include "game/shell/menu/MenuTabViewController.h"
#include "game/tutorials/screens/InteractionPromptPopupView.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "game/wallet/IWalletReader.h"
#include "kit/SaveBuilder.h"
#include "kit/TestPlayer.h"
#include "play/training/CritterPicking.h"
#include "velmora/engine/ui/CustomEventSystem.h"
#include "velmora/platform/localization/Localizer.h"

#include <gtest/gtest.h>

namespace {

// Loses a boss battle, takes a suggestion and taps whatever the hand points at. Returns the number of taps.
int FollowSuggestion(TestPlayer& player, const char* key) {
	player.Get<IGameplayWriter>().SetInfiniteWalkingEnabled(true);
	player.Get<IGameplayEventTrigger>().TriggerDefeat(BattleType::Boss);
	player.WaitFor<ContextualDefeatPopupView>();
	player.Wait(2);
	player.Picture(Format("{0}-offered", key));
	player.TapText(Localizer::Localize(key).text());
	int taps = 0;
	for (player.Wait(1.5); player.Sees<InteractionPromptPopupView>(); player.Wait(1.5)) {
		const auto& prompt = player.WaitFor<InteractionPromptPopupView>();
		player.WaitUntil("a target", [&] { return static_cast<bool>(prompt.copy()); });
		player.Picture(Format("{0}-{1}", key, taps++));
		player.Tap(prompt.copy()->object());
	}
	EXPECT_FALSE(player.Get<PopupFactory>().popupStack()->escapeDisabled());
	EXPECT_TRUE(CustomEventSystem::Instance()->isProcessing());
	return taps;
}

ImprovementOpportunities OpportunitiesOf(TestPlayer& player) {
	return ImprovementOpportunities::Find(player.Get<IRosterReader>(), player.Get<IWalletReader>(),
		player.Get<IEquipmentsReader>(), player.Get<Economy>());
}

} // namespace

TEST(DefeatPopup, WhoHasNothingToTrainWithIsOnlyAdvisedToRest) {
	TestPlayer player(PreparedSave::Nothing, [](SaveBuilder& save) {
		save.ChooseStarter();
		save.FinishLessons();
		save.Load<RosterStorage>().lockedPartySlots = 4;
		AddReserve(save, "family", "crab").SetLocked(true);
	});
	const auto found = OpportunitiesOf(player);
	EXPECT_FALSE(found.party || found.evolution || found.levelUp || found.equipment || found.equipmentImprovement);
}

TEST(DefeatPopup, TrainingIsAdvisedWhenItBringsALevelThatThePlayerCanPayFor) {
	TestPlayer player(PreparedSave::Nothing, [](SaveBuilder& save) {
		save.AddCritter("fox", 25, 2);
		save.FinishLessons();
		save.SetAmount(ItemType::SoftCurrency, 1'000'000);
		save.SetAmount(ItemType::XpConsumable1, 20);
		AddReserve(save, "helper", "pig");
	});
	EXPECT_FALSE(OpportunitiesOf(player).levelUp);
	player.Get<IRosterWriter>().SetLockedPartySlots(4);
	EXPECT_TRUE(OpportunitiesOf(player).levelUp) << "nothing else is left, not even a free slot";
	player.Get<IRosterWriter>().SetLockedPartySlots(2);
	const auto set = [&](ItemType item, std::int64_t amount) {
		player.Get<IBrokerWriter>().Set(item, amount, RewardSource::Undefined, ConsumeSource::CacheSetup);
	};
	set(ItemType::XpConsumable5, 1);
	EXPECT_TRUE(OpportunitiesOf(player).levelUp);
	set(ItemType::SoftCurrency, 10);
	EXPECT_FALSE(OpportunitiesOf(player).levelUp);
}

TEST(DefeatPopup, TheLowestRelicWhoseUpgradeThePlayerCanPayForIsAdvised) {
	struct Relic {
		EquipmentType slot;
		int rank;
		int level;
	};
	constexpr Relic relics[] = {{EquipmentType::Weapon, 0, Defines::MaxEquipmentLevel},
		{EquipmentType::HeadWear, 0, 13}, {EquipmentType::Boot, 0, 12}, {EquipmentType::Armor, 5, 3}};
	TestPlayer player(PreparedSave::New, [&](SaveBuilder& save) {
		save.FinishLessons();
		save.ReachStage({0, 7, 2});
		CharacterInstance& critter = *save.Load<RosterStorage>().characters.begin()->value;
		for (const auto& [slot, rank, level] : relics) {
			const auto item = std::make_shared<CharacterEquipmentInstance>(EquipmentSet::SetEffect::LifePercentage,
				static_cast<std::uint8_t>(rank), Rarity::Rare, slot, RewardSource::Undefined);
			item->SetLevel(static_cast<std::uint8_t>(level));
			critter.items().Set(slot, item);
		}
	});
	const auto adviceFor = [&](std::int64_t coins) {
		player.Get<IBrokerWriter>().Set(
			ItemType::SoftCurrency, coins, RewardSource::Undefined, ConsumeSource::CacheSetup);
		const auto target = OpportunitiesOf(player).equipmentImprovement;
		return target ? target->slot : EquipmentType::Undefined;
	};
	const Economy& economy = player.Get<Economy>();
	EXPECT_EQ(adviceFor(economy.EquipmentUpgradePrice(0) - 1), EquipmentType::Undefined);
	EXPECT_EQ(adviceFor(economy.EquipmentUpgradePrice(5)), EquipmentType::Armor);
	EXPECT_EQ(adviceFor(economy.EquipmentUpgradePrice(0)), EquipmentType::Boot);
	FollowSuggestion(player, "equipment_upgrade_opportunity_text");
	EXPECT_TRUE(player.Sees("EquipmentUpgradePopupView"));
}

TEST(DefeatPopup, TheHandLeadsToTraining) {
	TestPlayer player(PreparedSave::MiddleGame, [](SaveBuilder& save) {
		RosterStorage& roster = save.Load<RosterStorage>();
		roster.characters.At(*roster.partyMembers[1])->SetLevel(25); // the others may have no level left to gain
	});
	const auto target = OpportunitiesOf(player).levelUp;
	ASSERT_TRUE(target);
	EXPECT_LT(target->critter->level(), target->critter->maxLevel());
	std::vector<MenuTabType> opened;
	const Token binding = player.Get<PopupFactory>().mainMenu()->selectedTab().Bind(
		[&](MenuTabType tab) { opened.push_back(tab); });
	EXPECT_EQ(FollowSuggestion(player, "level_opportunity_text"), target->partyIndex == 0 ? 2 : 3);
	EXPECT_EQ(std::ranges::count(opened, MenuTabType::Train), 1);
	binding->Dispose();
}

TEST(DefeatPopup, AnEvolutionIsAdvisedOnlyToWhoCanPayForIt) {
	TestPlayer player(PreparedSave::MiddleGame, [](SaveBuilder& save) { save.SetAmount(ItemType::SoftCurrency, 10); });
	const auto party = player.Get<IRosterReader>().GetParty();
	EXPECT_TRUE(std::ranges::any_of(
		party, [](const auto& critter) { return critter && critter->upgradeHints().canUpgradeRankBinder().value(); }));
	EXPECT_FALSE(OpportunitiesOf(player).evolution);
}

TEST(DefeatPopup, TheHandPointsAtABarAsFullAsTheRealOne) {
	TestPlayer player(PreparedSave::MiddleGame);
	player.Get<IGameplayWriter>().SetInfiniteWalkingEnabled(true);
	player.Get<IGameplayEventTrigger>().TriggerDefeat(BattleType::Boss);
	player.Wait(3);
	player.TapText(Localizer::Localize("evolution_opportunity_text").text());
	player.Wait(1.5);
	while (!player.Sees("InteractionPromptPopupView/XpBar")) {
		player.Tap("InteractionPromptPopupView/Target/UiButton");
		player.Wait(1.5);
	}
	player.Picture("full-bar");
	EXPECT_EQ(player.WaitFor("InteractionPromptPopupView/XpBar/Fill").Find<Image>()->fillAmount(), 1);
}

TEST(DefeatPopup, TheHandLeadsToAnEmptyEquipmentSlot) {
	TestPlayer player(PreparedSave::MiddleGame);
	EXPECT_GE(FollowSuggestion(player, "equipment_opportunity_text"), 2);
	EXPECT_TRUE(player.Sees("RosterPopupView"));
}

TEST(DefeatPopup, TheHandLeadsToThePartyWhenASlotIsFree) {
	TestPlayer player(PreparedSave::AfterLessons, [](SaveBuilder& save) {
		save.ReachStage({0, 3, 3});
		save.AddCritter("goat");
		save.Load<RosterStorage>().partyMembers[1] = {};
	});
	EXPECT_EQ(FollowSuggestion(player, "party_opportunity_text"), 1);
	EXPECT_TRUE(player.Get<PopupFactory>().popupStack()->hasActivePopups());
}
