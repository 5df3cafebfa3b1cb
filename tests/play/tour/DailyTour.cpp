#include "engine/assets/AssetKey.h"
#include "game/features/FeatureUnlockRepository.h"
#include "game/icons/SpriteAddressableHandler.h"
#include "game/quests/DailyQuestsService.h"
#include "game/ui/popups/PopupFactory.h"
#include "play/tour/Tour.h"

// What a player meets in the course of a day, beside the battle.
namespace {

template<auto Create>
void Open(TestPlayer& player) {
	(player.Get<PopupFactory>().*Create)();
}

void ListenToWillow(TestPlayer& player) {
	player.Get<PopupFactory>().CreateDialoguePopup(std::make_shared<SpriteAddressableHandler>(AssetKey("WillowDefault")),
		"Willow", "dungeon_tutorial_intro_willow", "", false, false, PopupShowBehavior::None);
}

void HearHerOut(TestPlayer& player) { player.WaitFor("DialoguePopupView/Continue"); }

void DoSomeChores(TestPlayer& player) {
	player.Get<DailyQuestsService>().CompleteNextQuest({}).Forget();
	player.Tap("QuestCellView/Collect");
	player.Wait(4);
}

void AnnounceTheNest(TestPlayer& player) {
	player.Get<PopupFactory>().CreateFeatureUnlockFtuePopup(player.Get<FeatureUnlockRepository>().Find(FeatureType::Breeding));
}

void ChooseAnAvatar(TestPlayer& player) { player.Tap("Avatars/Choice[5]"); }

const TourStops daily{
	{.name = "Dialogue", .shows = "DialoguePopupView", .open = ListenToWillow, .pose = HearHerOut, .isMain = true},
	{.name = "Quests", .shows = "QuestsPopupView", .open = Open<&PopupFactory::CreateQuests>, .pose = DoSomeChores},
	{.name = "Settings", .shows = "SettingsPopupView", .open = Open<&PopupFactory::CreateSettingsPopup>},
	{.name = "RateUs", .shows = "RateUsPopupView", .open = Open<&PopupFactory::CreateRateUsPopup>},
	{.name = "ProfileEditor", .shows = "PlayerProfileEditorPopupView", .open = Open<&PopupFactory::CreatePlayerProfileEditPopup>, .pose = ChooseAnAvatar},
	{.name = "FeaturePreview", .shows = "FeaturesUnlockPreviewPopupView", .open = Open<&PopupFactory::CreateFeaturesUnlockPreview>},
	{.name = "FeatureOpened", .shows = "FeatureUnlockFtuePopupView", .open = AnnounceTheNest},
	{.name = "StageLeaderboardOffline", .shows = "StageLeaderboardPopupView", .open = Open<&PopupFactory::CreateStageLeaderboardPopup>},
	{.name = "DexLeaderboardOffline", .shows = "DexLeaderboardPopupView", .open = Open<&PopupFactory::CreateDexLeaderboardPopup>},
};

} // namespace
