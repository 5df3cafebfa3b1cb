/*
 * Lists the tour stops for dialogue, quests, rewards for time away, settings, the profile and the
 * leaderboards. A stop gets to its popup either by tapping a named button or by an open step that
 * calls PopupFactory or a service. Where a pose is given, it then acts inside that popup, for
 * example by collecting a quest or choosing an avatar.
 */
#include "game/features/FeatureUnlockRepository.h"
#include "game/icons/SpriteAddressableHandler.h"
#include "game/quests/DailyQuestsService.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/ui/popups/PopupFactory.h"
#include "kit/SaveBuilder.h"
#include "play/tour/Tour.h"
#include "velmora/engine/assets/AssetKey.h"

// What a player meets in the course of a day, beside the battle.
namespace {

// Turns a PopupFactory method into an open step, so that a popup without arguments needs no
// function of its own. The method must be callable with no arguments at all, because a member
// pointer carries no default values, and it must not be overloaded, or auto could not tell which
// one is meant.
template<auto Create>
void Open(TestPlayer& player) {
	(player.Get<PopupFactory>().*Create)();
}

void ListenToWillow(TestPlayer& player) {
	player.Get<PopupFactory>().CreateDialoguePopup(
		std::make_shared<SpriteAddressableHandler>(AssetKey("WillowDefault")), "Willow",
		"dungeon_tutorial_intro_willow", "", false, false, PopupShowBehavior::None);
}

void HearHerOut(TestPlayer& player) { player.WaitFor("DialoguePopupView/Continue"); }

void DoSomeChores(TestPlayer& player) {
	// Forget means that the task is not awaited here, so the step goes straight on to the tap. A
	// quest has to be complete for there to be something to collect.
	player.Get<DailyQuestsService>().CompleteNextQuest({}).Forget();
	player.Tap("QuestCellView/Collect[0]");
	player.Wait(4);
}

void AnnounceTheNest(TestPlayer& player) {
	player.Get<PopupFactory>().CreateFeatureUnlockFtuePopup(
		player.Get<FeatureUnlockRepository>().Find(FeatureType::Breeding));
}

void ComeBackLater(TestPlayer& player) {
	player.Pause();
	// The three hours are handed to Resume, so the absence costs the tour no real waiting.
	player.Resume(TimeSpan::FromHours(3));
}

// Clears the relics in the save, before the game starts, so TimeAwayRelic comes back to an
// inventory without any.
void EmptyTheInventory(SaveBuilder& save) { save.Load<InventoryStorage>().equipments = {}; }

// Cells count from zero, so this is the second one, and the rewards must hold at least two relics.
void LookAtARelic(TestPlayer& player) { player.Tap("AfkEquipmentCell[1]"); }

void ChooseAnAvatar(TestPlayer& player) { player.Tap("Avatars/Choice[5]"); }

const TourStops daily{
	{.name = "Dialogue", .shows = "DialoguePopupView", .open = ListenToWillow, .pose = HearHerOut, .isMain = true},
	{.name = "Quests", .shows = "QuestsPopupView", .tap = "QuestsButtonView", .pose = DoSomeChores},
	{.name = "TimeAway", .shows = "AfkRewardsPopupView", .open = ComeBackLater},
	{.name = "TimeAwayRelic",
		.shows = "AfkRewardsPopupView",
		.open = ComeBackLater,
		.pose = LookAtARelic,
		.prepare = EmptyTheInventory,
		.isRepeatable = false},
	{.name = "TimeAwayDetails", .shows = "AfkDetailsPopupView", .open = Open<&PopupFactory::CreateAfkDetails>},
	{.name = "Settings", .shows = "SettingsPopupView", .tap = "SettingsButtonView"},
	{.name = "RateUs", .shows = "RateUsPopupView", .open = Open<&PopupFactory::CreateRateUsPopup>},
	{.name = "ProfileEditor",
		.shows = "PlayerProfileEditorPopupView",
		.tap = "OverlayPlayerProfileView",
		.pose = ChooseAnAvatar},
	{.name = "FeaturePreview",
		.shows = "FeaturesUnlockPreviewPopupView",
		.open = Open<&PopupFactory::CreateFeaturesUnlockPreview>},
	{.name = "FeatureOpened", .shows = "FeatureUnlockFtuePopupView", .open = AnnounceTheNest},
	{.name = "StageLeaderboardOffline",
		.shows = "StageLeaderboardPopupView",
		.open = Open<&PopupFactory::CreateStageLeaderboardPopup>},
	{.name = "DexLeaderboardOffline",
		.shows = "DexLeaderboardPopupView",
		.open = Open<&PopupFactory::CreateDexLeaderboardPopup>},
};

} // namespace
