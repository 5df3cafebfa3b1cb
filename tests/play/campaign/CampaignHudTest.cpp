#include "game/battle/feedback/DamageText.h"
#include "game/battle/flows/IGameFlowController.h"
#include "game/battle/screens/hud/BattleTimerViewController.h"
#include "game/battle/screens/hud/BossHpBarView.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/campaign/StageProgress.h"
#include "game/campaign/gameplay/IGameplayEventTrigger.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/campaign/screens/boss/AutoBossButtonViewController.h"
#include "game/campaign/screens/boss/BossButtonView.h"
#include "game/campaign/screens/capture/CaptureModeView.h"
#include "game/campaign/screens/progress/AreaProgressView.h"
#include "game/campaign/screens/progress/AutoBossAreaProgressViewController.h"
#include "game/critters/CharacterFactory.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/cards/PartyCharacterCard.h"
#include "game/data/Economy.h"
#include "game/dex/CritterDexEntry.h"
#include "game/dex/DexService.h"
#include "game/events/BossBattleEvents.h"
#include "game/features/FeatureUnlockInformation.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/features/IUIStateWriter.h"
#include "game/party/screens/slots/PartySlotsView.h"
#include "game/party/screens/slots/SimplePartySlotsViewController.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/player/IPlayerCacheWriter.h"
#include "game/requests/IBrokerReader.h"
#include "game/requests/IBrokerWriter.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/IRosterWriter.h"
#include "game/roster/RosterCapacity.h"
#include "game/roster/screens/RosterSizeExpansionHandler.h"
#include "game/rules/RewardSource.h"
#include "game/save/storages/CritterDexStorage.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "game/save/storages/TutorialStorage.h"
#include "game/skills/screens/tooltips/SkillTooltip.h"
#include "game/tutorials/TutorialService.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/wallet/ConsumeSource.h"
#include "game/wallet/ItemType.h"
#include "kit/CacheComparison.h"
#include "kit/ScreenQuery.h"
#include "play/campaign/CampaignPlay.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/engine/picture/Camera.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/picture/Screen.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/scene/World.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Input.h"

#include <gtest/gtest.h>

namespace {

constexpr const char* Capture = "CaptureModeView/Capture";

void FillProgress(SaveBuilder& save) { save.Load<PlayerStorage>().progressInLatestArea = StageProgress::Full; }

// With the party of the middle game, no battle is lost at these stages.
void FaceWeakEnemies(SaveBuilder& save) {
	save.ReachStage({0, 1, 0});
	save.Load<TutorialStorage>().scriptedCrittersShown = 4;
}
void FarmTheFirstStage(SaveBuilder& save) { save.Load<PlayerStorage>().currentStage = {0, 0, 0}; }

std::int64_t Amount(TestPlayer& player, ItemType item) { return player.Get<IBrokerReader>().Get(item); }

} // namespace

TEST(CampaignHud, TheSpeedFollowsButtonAndKeyAndIsRemembered) {
	TestPlayer player(PreparedSave::MiddleGame);
	DisableBattles(player);
	Input::Current().PressKey(Key::S);
	player.Step();
	EXPECT_EQ(GameplaySimulator::speed(), 2);
	Input::Current().ReleaseKey(Key::S);
	player.Step();
	EXPECT_EQ(GameplaySimulator::speed(), 1);

	player.Tap("SpeedUpButtonView");
	player.Reopen();
	EXPECT_EQ(GameplaySimulator::speed(), 2);
	EXPECT_EQ(player.TextOf("SpeedUpButtonView"), "2x");
}

TEST(CampaignHud, ButtonsComeWithTheirFeatures) {
	TestPlayer player(
		PreparedSave::New, [](SaveBuilder&) { Preferences::Current().SetInteger(TutorialService::SkipPreference, 1); });
	DisableBattles(player);
	player.Tap("AutoCaptureButtonView");
	player.WaitForText("and the bell rings by itself");
	EXPECT_FALSE(player.Get<IGameplayReader>().autoCaptureEnabled().value());

	const std::pair<FeatureType, const char*> buttons[] = {{FeatureType::SpeedButton, "SpeedUpButtonView"},
		{FeatureType::CritterDex, "DexButtonView"}, {FeatureType::DailyQuests, "QuestsButtonView"}};
	for (const auto& [feature, button] : buttons) {
		EXPECT_FALSE(player.Sees(button)) << button;
		player.Get<FeaturesUnlockService>().UnlockFeature(feature);
		EXPECT_TRUE(player.Sees(button)) << button;
	}
	EXPECT_FALSE(player.Sees("HomeOfferButtonView"));
}

TEST(CampaignHud, ASkipCostsNothingAndAutoCaptureWaitsForACharm) {
	TestPlayer player(PreparedSave::MiddleGame, FaceWeakEnemies);
	const IRosterReader& roster = player.Get<IRosterReader>();
	const std::int32_t critters = roster.rosterSize();
	FightUntilInReach(player, Capture);
	player.Tap("PartyButton");
	player.WaitForText("The wild critter comes first.");
	player.Tap("AdvancedPartyManagementPopupView/Close");
	player.WaitUntilGone("AdvancedPartyManagementPopupView");
	const std::int64_t charms = Amount(player, ItemType::TamingCharm);
	player.Tap("CaptureModeView/Skip");
	EXPECT_FALSE(player.Sees(Capture));
	EXPECT_EQ(Amount(player, ItemType::TamingCharm), charms);

	FightUntilInReach(player, Capture);
	IBrokerWriter& broker = player.Get<IBrokerWriter>();
	broker.Set(ItemType::TamingCharm, 0, RewardSource::Undefined, ConsumeSource::CacheSetup);
	player.Tap("AutoCaptureButtonView");
	EXPECT_TRUE(player.Sees(Capture));
	broker.Set(ItemType::TamingCharm, charms, RewardSource::Undefined, ConsumeSource::CacheSetup);
	EXPECT_FALSE(player.Sees(Capture));
	EXPECT_EQ(Amount(player, ItemType::TamingCharm), charms - 1);
	EXPECT_EQ(roster.rosterSize(), critters) << "it joins when the catch has been shown";
	auto& expansion = player.Get<RosterSizeExpansionHandler>();
	EXPECT_TRUE(expansion.HandleRosterExpansionIfNeeded(player.Get<PopupFactory>(), expansion.capacity() - critters))
		<< "but its slot is taken already";
	player.WaitUntil("the new critter", [&] { return roster.rosterSize() == critters + 1; });
}

TEST(CampaignHud, WithAllBedsTakenTheBellRingsByItselfOnlyOnceThereIsRoom) {
	TestPlayer player(PreparedSave::MiddleGame, [](SaveBuilder& save) {
		FaceWeakEnemies(save);
		const int beds = RosterCapacity(save.Get<Economy>(), save.Load<RosterStorage>().rosterExpansions);
		save.AddCritters(beds - static_cast<int>(save.Load<RosterStorage>().characters.size()), 0, 0);
	});
	const IRosterReader& roster = player.Get<IRosterReader>();
	const std::int32_t critters = roster.rosterSize();
	player.Tap("AutoCaptureButtonView");
	player.WaitUntilGone("ToastView");
	FightUntil(player, "the reason", [&] { return player.Sees("ToastView"); });
	EXPECT_EQ(player.TextOf("ToastView"), "All beds are taken.");
	player.Picture("beds-taken-toast");
	player.WaitUntilGone(Capture); // nobody looks, so the party goes on
	FightUntil(player, "the next wild critter", [&] { return player.Sees("ToastView"); });
	player.WaitUntilGone("ToastView");
	const std::int64_t bells = Amount(player, ItemType::TamingCharm);
	for (const std::int64_t amount : {bells + 1, bells})
		player.Get<IBrokerWriter>().Set(
			ItemType::TamingCharm, amount, RewardSource::Undefined, ConsumeSource::CacheSetup);
	EXPECT_FALSE(player.Sees("ToastView")) << "it is said once";
	EXPECT_FALSE(HasPopup(player));
	player.Tap(Capture);
	player.WaitForText("make room");
	player.Wait(player.Get<Economy>().CaptureTimer());
	player.Picture("beds-taken");
	player.Tap("OptionsPopupView/Options/UiButton[1]");
	player.WaitUntil("the new critter", [&] { return roster.rosterSize() == critters + 1; });
	EXPECT_EQ(CompareCachesWithSave(player.scope()), "");
}

TEST(CampaignHud, TheBarOfATiredCritterLastsAsLongAsItsPatienceAndWaitsForALesson) {
	TestPlayer player(PreparedSave::MiddleGame, FaceWeakEnemies);
	FightUntilInReach(player, Capture);
	GameplaySimulator::SetSpeed(2);
	const double patience = player.Get<Economy>().CaptureTimer();
	const auto& view = player.WaitFor<CaptureModeView>();
	const auto lesson = player.Get<PopupFactory>().CreateInteractionPromptPopup(
		Ref<IClickable>(view.skipButton), false, PopupShowBehavior::None, HandFlags::None);
	player.Wait(patience * 1.5);
	lesson->Close();
	player.WaitUntil("the end of the lesson", [&] { return player.CanTap(Capture); });

	const float start = view.timerSliderFill->fillAmount();
	player.Wait(patience / 2);
	EXPECT_NEAR(view.timerSliderFill->fillAmount(), start - 0.5, 0.01);
	player.Wait(patience * (start - 0.5) - 1);
	EXPECT_TRUE(player.CanTap(Capture));
	player.WaitUntilGone(Capture, 1.5);
}

TEST(CampaignHud, WithoutATimeLimitNoneIsShown) {
	TestPlayer player(PreparedSave::MiddleGame, FaceWeakEnemies);
	player.Get<IGameplayReader>().defaultGameFlowController()->SwitchInfiniteCaptureTime(true);
	FightUntilInReach(player, Capture);
	player.Wait(player.Get<Economy>().CaptureTimer() + 1);
	EXPECT_TRUE(player.CanTap(Capture));
	EXPECT_EQ(player.WaitFor<CaptureModeView>().timerSliderFill->fillAmount(), 1);
}

TEST(CampaignHud, ATiredCritterWaitsWhileThePlayerLooksForABellInTheStore) {
	TestPlayer player(PreparedSave::MiddleGame, FaceWeakEnemies);
	FightUntilInReach(player, Capture);
	player.Get<IBrokerWriter>().Set(ItemType::TamingCharm, 0, RewardSource::Undefined, ConsumeSource::CacheSetup);
	const double patience = player.Get<Economy>().CaptureTimer();
	const Ref<Image> timeLeft = player.WaitFor<CaptureModeView>().timerSliderFill;
	player.Tap(Capture);
	const float start = timeLeft->fillAmount();
	player.Wait(patience / 3);
	player.Tap("OptionsPopupView/Options/UiButton[1]");
	player.Wait(patience / 3);
	EXPECT_TRUE(player.Sees("StorePopupViewV2"));
	player.Back();
	player.WaitUntil("the bell", [&] { return player.CanTap(Capture); });
	EXPECT_NEAR(timeLeft->fillAmount(), start, 0.1);

	// Nobody comes back to the popup.
	player.Tap(Capture);
	player.Wait(300, 0.1);
	EXPECT_TRUE(HasPopup(player));
	player.WaitUntilGone(Capture, patience);
}

TEST(CampaignHud, TheDexOpensOnceForANewSpeciesAndNotWhileTheBellRingsByItself) {
	TestPlayer player(PreparedSave::MiddleGame, [](SaveBuilder& save) {
		CritterDexStorage& dex = save.Load<CritterDexStorage>();
		dex.entries = {};
		dex.GetEntry("monkey")->babyCaptured = true; // its reward still waits
	});
	DisableBattles(player);
	const auto join = [&](const char* species) {
		const auto critter = player.Get<CharacterFactory>().InstantiateCharacter(
			species, RewardSource::CharacterCapture);
		const bool isNew = player.Get<DexService>().AddCritter(*critter);
		player.Get<IBrokerWriter>().TryAddCharacter(*critter, isNew, RewardSource::CharacterCapture);
	};
	join("monkey");
	EXPECT_FALSE(HasPopup(player));

	join("frog");
	join("frog");
	player.WaitFor("DexPopupView");
	player.Wait(2);
	player.Back();
	player.WaitUntilGone("DexPopupView");
	join("frog");
	EXPECT_FALSE(HasPopup(player));

	player.Tap("AutoCaptureButtonView");
	join("fox");
	EXPECT_FALSE(HasPopup(player));
	player.Tap("AutoCaptureButtonView");
	join("fox");
	EXPECT_FALSE(HasPopup(player));
}

TEST(CampaignHud, ADoubleTapOnAScreensCrossDoesNotReachTheButtonBehindIt) {
	TestPlayer player(PreparedSave::MiddleGame);
	DisableBattles(player);
	for (const double pause : {0.1, 0.25}) {
		player.Tap("DexButtonView");
		player.Wait(1);
		const Vector2 cross = ScreenQuery::VisibleRect(player.WaitFor("DexPopupView/Close"))->middle();
		player.Tap("DexPopupView/Close");
		player.Wait(pause);
		player.TapAt(cross);
		player.WaitUntilGone("DexPopupView");
		EXPECT_EQ(HasPopup(player), pause == 0.25) << "after " << pause << " s";
	}
}

TEST(CampaignHud, RepeatedTapsLeaveOneOfferOfBeds) {
	TestPlayer player(PreparedSave::MiddleGame);
	DisableBattles(player);
	auto& expansion = player.Get<RosterSizeExpansionHandler>();
	for (int i = 0; i < 3; ++i)
		EXPECT_TRUE(expansion.HandleRosterExpansionIfNeeded(player.Get<PopupFactory>(), expansion.capacity()));
	player.Wait(1);
	player.Back();
	player.WaitUntilGone("OptionsPopupView");
	EXPECT_FALSE(HasPopup(player));
}

TEST(CampaignHud, TheBossComesOnlyByAnUnblockedButtonAndShowsWhatItCanDo) {
	TestPlayer player(PreparedSave::AfterLessons, FillProgress);
	FightUntilInReach(player, "BossButton");
	auto& button = player.WaitFor<BossButtonView>();
	button.DisableButton();
	player.Tap("BossButton");
	player.Wait(1);
	button.EnableButton();
	player.Tap("BossButton");

	auto& bar = player.WaitFor<BossHpBarView>(60);
	player.WaitUntilGone("BossTransitionView");
	GameplaySimulator::SetSpeed(0);
	EXPECT_FALSE(player.Sees("AreaInformationView"));
	const float health = player.Get<IGameplayReader>().defaultGameFlowController()->enemies().front()->maxHp().value();
	bar.SetupHpThreshold(health, health / 4);
	BossBattleEvents::TriggerBossArmorPointsSetup(Templates::Get("ArmorPoint"), 3);
	BossBattleEvents::TriggerBossArmorPointRemoved(1);
	player.Tap("BossHpBarView/CharacterSkillButtonView[0]");
	player.Wait(0.5);
	player.Picture("boss-bar");
	EXPECT_NEAR(bar.barImage->fillAmount(), 0.75, 0.001);
	EXPECT_EQ(player.Count("ArmorPoint"), 2);
	EXPECT_TRUE(bar.skillTooltip->IsVisible());
	player.Tap("BossHpBarView/Skills/CharacterSkillButtonView[0]");
	player.WaitUntilGone("BossHpBarView/Tooltip");

	player.Get<IGameplayEventTrigger>().TriggerGameplayReset();
	EXPECT_FALSE(player.Sees<BossHpBarView>());
}

TEST(CampaignHud, TheAreaBarFlashesAtASetbackButNotWhenABossIsBeaten) {
	TestPlayer player(PreparedSave::AfterLessons);
	DisableBattles(player);
	const Ref<Image> fill = player.WaitFor<AreaProgressView>().progressFillImage;
	const Color usual = fill->tint();
	for (const BattleType battle : {BattleType::Enemy, BattleType::Boss}) {
		player.Get<IPlayerCacheWriter>().SetProgressInLatestStage(80);
		player.Wait(1);
		player.Get<IGameplayEventTrigger>().TriggerBattleStart(battle);
		player.Get<IGameplayEventTrigger>().TriggerBattleStart(BattleType::None);
		player.Get<IPlayerCacheWriter>().SetProgressInLatestStage(0);
		player.Step(2);
		EXPECT_EQ(fill->tint() == usual, battle == BattleType::Boss);
	}
}

TEST(CampaignHud, QuittingWhileABossVictoryIsShownKeepsIt) {
	TestPlayer player(PreparedSave::MiddleGame, [](SaveBuilder& save) {
		FaceWeakEnemies(save);
		FillProgress(save);
	});
	FightUntilInReach(player, "BossButton");
	player.Tap("BossButton");
	player.WaitUntil(
		"the victory", [&] { return player.Get<IGameplayReader>().onVictoryBinder().value() == BattleType::Boss; }, 60);
	player.Reopen();
	EXPECT_EQ(player.Get<IPlayerCacheReader>().currentStage(), AreaIndex(0, 1, 1));
}

TEST(CampaignHud, DamageNumbersStayBelowTheStagePlateAndItsBar) {
	constexpr float lowerEdgeOfBar = 320; // from the top of the screen
	TestPlayer player(PreparedSave::MiddleGame);
	float highest = 0;
	int framesWithNumbers = 0;
	FightUntil(player, "many numbers", [&] {
		const auto numbers = World::Current().FindAll<DamageText>();
		for (const auto& number : numbers) {
			const Vector3 middle = number->label->object().transform().worldPosition();
			highest = std::max(highest, Camera::Main()->ToScreen(middle).y);
		}
		return !numbers.empty() && ++framesWithNumbers > 150;
	});
	player.Picture("damage-numbers");
	EXPECT_LT(highest, Screen::height() - lowerEdgeOfBar);
}

TEST(CampaignHud, FarmingFillsThePipsAndStartsAgainAfterTheChest) {
	TestPlayer player(PreparedSave::MiddleGame, FarmTheFirstStage);
	const int pips = player.Get<Economy>().GetFarmWavesForChest(0);
	const OnScreen resume(player, player.Get<ViewControllerFactory>().CreateResumeAdventureButton());
	EXPECT_EQ(player.Count("FarmPip"), pips);
	FightUntil(player, "the last wave", [&] { return player.Count("FarmPip/Complete") == pips; });
	player.Picture("farming");
	FightUntil(player, "the next track", [&] { return player.Sees("FarmPip") && !player.Sees("FarmPip/Complete"); });

	FightUntilInReach(player, "ResumeAdventureButtonView");
	player.Tap("ResumeAdventureButtonView");
	player.WaitUntil("the highest stage", [&] { return player.Get<IPlayerCacheReader>().IsInHighestAchievedStage(); });
	EXPECT_FALSE(player.Sees("FarmProgressView"));
}

TEST(CampaignHud, SlotsSelectSellAndShuffle) {
	TestPlayer player(
		PreparedSave::AfterLessons, [](SaveBuilder& save) { save.SetAmount(ItemType::HardCurrency, 5000); });
	DisableBattles(player);
	IRosterReader& roster = player.Get<IRosterReader>();
	const OnScreen slots(
		player, player.Get<ViewControllerFactory>().CreatePartySlots(player.scope().Get<IRosterReader>()));
	PartySlotsView& view = *slots->view;
	view.object().transform().rectangle()->SetAnchoredPosition({0, 500});
	player.Tap(view.CardOf(2).object());
	EXPECT_EQ(slots->selectedCharacter(), roster.GetPartyMember(2));

	player.Tap(view.CardOf(4).object());
	player.TapText("No");
	player.WaitUntilGone("OptionsPopupView");
	player.Tap(view.CardOf(4).object());
	player.Tap("OptionsPopupView/Options/UiButton[1]");
	player.WaitUntilGone("OptionsPopupView");
	EXPECT_EQ(roster.lockedPartySlotsChangedBinder().value(), 1);
	EXPECT_EQ(Amount(player, ItemType::HardCurrency), 5000 - player.Get<Economy>().PartySlotUnlockCost(3));

	// The second change comes while the first is still being shown.
	const IRosterReader::PartyIds ids = roster.partyMembers();
	player.Get<IRosterWriter>().SetParty({ids[2], ids[0], ids[1]});
	player.Get<IRosterWriter>().SetParty({ids[1], ids[2]});
	player.Wait(3);
	for (int slot = 0; slot < 5; ++slot) EXPECT_EQ(view.CardOf(slot).character(), roster.GetPartyMember(slot)) << slot;
	EXPECT_EQ(slots->selectedCharacterIndex(), 0);
	player.Tap(view.partyButton->object());
	EXPECT_FALSE(HasPopup(player)) << "party changes cool down";

	const OnScreen simple(
		player, player.Get<ViewControllerFactory>().CreateSimplePartySlots(player.scope().Get<IRosterReader>()));
	EXPECT_EQ(player.Count("SimplePartySlotsView/PartyCharacterCard"), 2);
	EXPECT_FALSE(player.Sees("SimplePartySlotsView/PartyButton"));
}

TEST(CampaignHud, TheVariantsForOtherFlowsFollowABossFight) {
	TestPlayer player(PreparedSave::MiddleGame, FaceWeakEnemies);
	DisableBattles(player);
	ViewControllerFactory& factory = player.Get<ViewControllerFactory>();
	IGameplayEventTrigger& events = player.Get<IGameplayEventTrigger>();
	const std::shared_ptr<IGameFlowController> flow = events.defaultGameFlowController();
	const OnScreen button(player, factory.Create<AutoBossButtonViewController>(flow));
	const OnScreen bar(player, factory.Create<AutoBossAreaProgressViewController>());
	const OnScreen banner(player, factory.CreateDefaultBossBanner(flow));
	const OnScreen timer(player, factory.CreateBattleTimer());

	events.SetBattleTimer(TimeSpan::FromSeconds(83));
	EXPECT_EQ(player.TextOf("BattleTimerView"), "01:23");

	player.Get<IPlayerCacheWriter>().SetProgressInLatestStage(StageProgress::Full);
	events.TriggerBattleSetup(BattleType::Enemy);
	player.Wait(1.2);
	EXPECT_TRUE(player.Sees("AutoBossAreaProgressView")) << "it lingers";
	EXPECT_FALSE(button->viewObject()->isActive()) << "the flow would challenge by itself";
	player.WaitUntilGone("AutoBossAreaProgressView");

	player.Get<IUIStateWriter>().SetDefeatPopupPresentationEnabled(false);
	events.TriggerDefeat(BattleType::Boss);
	events.TriggerBattleSetup(BattleType::Enemy);
	EXPECT_TRUE(button->viewObject()->isActive());

	player.Get<IGameplayWriter>().SetInfiniteWalkingEnabled(false);
	player.Wait(1.2);
	player.Tap(button->bossButton()->object());
	player.WaitFor("BossBannerView/Battle", 60);
	player.WaitFor("BossBannerView/Victory", 120);
	player.WaitUntilGone("BossBannerView");

	const std::pair<AreaIndex, bool> lastBosses[] = {{{0, 3, 6}, false}, {{3, 11, 6}, true}};
	for (const auto& [stage, isCelebrated] : lastBosses) {
		player.Get<IPlayerCacheWriter>().SetCurrentStage(stage);
		events.TriggerVictory(BattleType::Boss);
		EXPECT_EQ(player.Sees("BossBannerView/Victory"), isCelebrated)
			<< "a portal follows unless it was the very last";
	}
}
