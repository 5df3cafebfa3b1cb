/*
 * Plays the campaign up to its notable moments, from the opening story to a boss fight, and lists
 * them as tour stops. The steps build on each other: Fight gets a battle going, OfferTheBoss
 * fights on until the boss button is in reach, CallTheBoss taps it and MeetTheBoss waits out the
 * transition. The boss stops also need FillProgress in their save, and the stops of the story and
 * the starters begin from PreparedSave::Nothing.
 */
#include "game/badges/BadgeRepository.h"
#include "game/campaign/StageProgress.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/dex/DexService.h"
#include "game/save/storages/PlayerStorage.h"
#include "play/campaign/CampaignPlay.h"
#include "play/tour/Tour.h"

namespace {

void EndTheStory(TestPlayer& player) {
	player.Tap("NewGameView/Skip");
	player.WaitUntilGone("Story");
}

void ChooseAStarter(TestPlayer& player) {
	EndTheStory(player);
	player.Tap("Starter2");
}

void ReadOn(TestPlayer& player) { player.WaitFor("Continue"); }

void Fight(TestPlayer& player) {
	player.WaitUntilGone("NotificationCelebrationView");
	player.Get<IGameplayWriter>().SetInfiniteWalkingEnabled(false);
	// The binder holds None while no battle is on, so any other type ends the wait. Steps that
	// call Fight can count on a battle having begun.
	FightUntil(player, "a battle",
		[&] { return player.Get<IGameplayReader>().onBattleStartBinder().value() != BattleType::None; });
}

void MeetAWildCritter(TestPlayer& player) {
	Fight(player);
	FightUntilInReach(player, "CaptureModeView/Capture");
}

void OfferTheBoss(TestPlayer& player) {
	Fight(player);
	FightUntilInReach(player, "BossButton");
}

void CallTheBoss(TestPlayer& player) {
	OfferTheBoss(player);
	player.Tap("BossButton");
	// Waiting until the transition is seen matters to MeetTheBoss too: its WaitUntilGone could
	// otherwise pass before the transition had even come.
	player.WaitFor("BossTransitionView", 60);
}

void MeetTheBoss(TestPlayer& player) {
	CallTheBoss(player);
	player.WaitUntilGone("BossTransitionView");
}

void FillProgress(SaveBuilder& save) { save.Load<PlayerStorage>().progressInLatestArea = StageProgress::Full; }

void AchieveABadge(TestPlayer& player) {
	// An earlier celebration has to go first, or it could be taken for the one that is triggered
	// below.
	player.WaitUntilGone("NotificationCelebrationView");
	// Fires the event directly, without touching a badge score. It takes the first badge of the
	// repository, so that list must not be empty.
	player.Get<DexService>().onBadgeAchieved().Trigger({player.Get<BadgeRepository>().badgeInformationList.front(), 0});
}

// Empty, so closing the Celebration stop taps nothing.
void WaitForItsEnd(TestPlayer&) {}

constexpr PreparedSave Early = PreparedSave::AfterLessons;

const TourStops campaign{
	{.name = "Story", .shows = "NewGameView", .pose = ReadOn, .save = PreparedSave::Nothing, .isMain = true},
	{.name = "Starters",
		.shows = "Starter1",
		.open = EndTheStory,
		.save = PreparedSave::Nothing,
		.isMain = true,
		.isRepeatable = false},
	{.name = "Starter",
		.shows = "StarterName",
		.open = ChooseAStarter,
		.save = PreparedSave::Nothing,
		.isMain = true,
		.isRepeatable = false},
	{.name = "Campaign", .shows = "CampaignModeView", .pose = Fight, .isMain = true},
	{.name = "Capture",
		.shows = "CaptureModeView/Capture",
		.open = MeetAWildCritter,
		.save = Early,
		.isRepeatable = false},
	{.name = "BossButton", .shows = "BossButton", .open = OfferTheBoss, .prepare = FillProgress, .isRepeatable = false},
	{.name = "BossIntro",
		.shows = "BossTransitionView",
		.open = CallTheBoss,
		.save = Early,
		.prepare = FillProgress,
		.isRepeatable = false},
	{.name = "BossFight",
		.shows = "BossHpBarView",
		.open = MeetTheBoss,
		.prepare = FillProgress,
		.isRepeatable = false},
	{.name = "Celebration", .shows = "NotificationCelebrationView", .open = AchieveABadge, .close = WaitForItsEnd},
};

} // namespace
