#include "game/campaign/screens/CampaignModeViewController.h"

#include "game/afk/IAfkRewardsReader.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/screens/CampaignGameplayViewController.h"
#include "game/critters/screens/information/CharacterInfoTabsViewController.h"
#include "game/data/FeatureFlags.h"
#include "game/data/IRemoteConfig.h"
#include "game/features/IUIStateReader.h"
#include "game/party/screens/slots/PartySlotsViewController.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/AppDateTime.h"
#include "game/shell/PreloaderViewController.h"
#include "game/shell/audio/AudioViewController.h"
#include "game/shell/menu/MenuTabViewController.h"
#include "game/shell/menu/UINavigator.h"
#include "game/sound/MusicTrack.h"
#include "game/store/HomeOfferAvailabilityChecker.h"
#include "game/store/IStoreReader.h"
#include "game/store/StoreService.h"
#include "game/tutorials/TutorialService.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/popups/IPopup.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "game/ui/rewards/UIPointsOfInterest.h"
#include "game/ui/wallet/WalletViewController.h"
#include "game/wallet/PopupCurrencies.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/tasks/TaskGroups.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {
constexpr double InitialTabTime = 1; // seconds for the tab's popup to open before the screen is revealed
// What else has a turn in the queue of tutorials.
constexpr const char* BossFightTurn = "BossFight";
constexpr const char* PopupTurn = "Popup";
constexpr const char* DailyOfferTurn = "DailyOffer";
} // namespace

CampaignModeViewController::CampaignModeViewController(std::shared_ptr<WalletViewController> wallet,
	std::shared_ptr<PopupStackViewController> popupStack, MenuTabType initialMenuTab, ViewControllerContext& context)
	: ViewController(context), wallet(std::move(wallet)), initialMenuTab(initialMenuTab) {
	parts.popupStack = std::move(popupStack);
}

Task<> CampaignModeViewController::OnLoadComplete(CancellationToken cancellation) {
	wallet->ShowCurrencies(PopupCurrencies::DefaultCurrencies());
	co_await LoadViewComponents(cancellation);
	disposables.Add(afkCache.hasAfkRewards().BindAndInvoke(this, &CampaignModeViewController::OnAfkRewardsChanged));
	HoldTutorials();
	PrepareTutorials();
	if (initialMenuTab != MenuTabType::Undefined) {
		parts.menuBar->SelectTab(initialMenuTab);
		co_await Delay(InitialTabTime, cancellation);
	}
	preloader.Hide();
	audioViewController.PlayBackgroundMusic(MusicTrackId::GameLoop, true);
	disposables.Add(gameplayCache.onDefeatBinder().Bind(this, &CampaignModeViewController::OnPartyDefeated));
	// The advice may still wait behind the map, and would be about a battle in another place.
	disposables.Add(playerCache.selectedStageBinder().Bind(this, [this](const AreaIndex&) {
		if (const auto advice = std::exchange(presentedDefeatedPopup, nullptr)) advice->Dismiss();
	}));
	EvaluateDailyOffer();
}

Task<> CampaignModeViewController::LoadViewComponents(CancellationToken cancellation) {
	parts.gameplay = viewControllerFactory.CreateCampaignGameplay();
	parts.partySlots = viewControllerFactory.CreatePartySlots(resolver.Get<IRosterReader>());
	parts.menuBar = viewControllerFactory.CreateMenuTab(parts.partySlots);
	parts.infoTabs = viewControllerFactory.CreateCharacterInfoTabs(parts.menuBar, parts.partySlots);
	navigator.Setup(parts.menuBar);
	uiPointsOfInterest.AssignCharacterTabUIPositionProvider(parts.infoTabs);
	uiPointsOfInterest.AssignPartSlotUIPositionProvider(parts.partySlots);
	uiPointsOfInterest.AssignMenuTabUIPositionProvider(parts.menuBar);

	const Children backToFront{
		viewControllerFactory.CreatePlayerProfileView(), parts.gameplay, parts.partySlots, parts.menuBar};
	co_await WhenAll({LoadChildren(backToFront, view->verticalLayoutParent, cancellation),
		LoadChild(parts.infoTabs, view->infoTabsParent, cancellation)});
	cancellation.ThrowIfCancelled();
	parts.menuBar->viewObject()->SetLast();
	co_await parts.gameplay->CreateGameController(cancellation);
}

// Nothing that comes unasked may cover a boss fight or close what the player has opened. A boss fight lasts from its
// announcement until the next wave, when the victory or the defeat has been seen.
void CampaignModeViewController::HoldTutorials() {
	const auto onTransition = [this](TransitionType type) {
		if (type == TransitionType::BossFight) tutorialService.HoldTutorialQueue(BossFightTurn);
	};
	const auto onBattleSetup = [this](BattleType type) {
		if (type != BattleType::Boss) tutorialService.MoveTutorialQueue(BossFightTurn);
	};
	disposables.Add({gameplayCache.onTransitionBinder().Bind(this, onTransition),
		gameplayCache.onBattleSetupBinder().Bind(this, onBattleSetup),
		parts.popupStack->onTopPopupChanged().BindAndInvoke(this, &CampaignModeViewController::OnTopPopupChanged)});
}

void CampaignModeViewController::OnTopPopupChanged() {
	const CancellationToken gap = popupGap.Replace({disposeToken()});
	if (parts.popupStack->hasActivePopups())
		tutorialService.HoldTutorialQueue(PopupTurn);
	else
		ReleaseTutorials(gap).Forget();
}

Task<> CampaignModeViewController::ReleaseTutorials(CancellationToken cancellation) {
	co_await Delay(PopupStackViewController::GapBetweenPopups, std::move(cancellation));
	tutorialService.MoveTutorialQueue(PopupTurn);
}

void CampaignModeViewController::PrepareTutorials() {
	if (const auto tutorials = resolver.TryGet<ICampaignTutorials>()) tutorials->PrepareTutorials(parts, disposables);
}

void CampaignModeViewController::OnAfkRewardsChanged(bool hasRewards) {
	if (!hasRewards) return;
	if (afkRewardsPopup) afkRewardsPopup->Dismiss();
	afkRewardsPopup = popupFactory.CreateAfkRewards(viewControllerFactory.gameplayRewarder());
}

void CampaignModeViewController::OnPartyDefeated(BattleType battleType) {
	if (!uiStateCache.defeatedPopupPresentationEnabled().value() || !DeservesAdvice(battleType)) return;
	if (presentedDefeatedPopup && !presentedDefeatedPopup->closed() && !presentedDefeatedPopup->dismissed()) return;
	presentedDefeatedPopup = remoteConfig.featureFlags().contextualDefeatPopupEnabled
		? popupFactory.CreateContextualDefeatPopup(parts.menuBar, parts.partySlots, parts.infoTabs, parts.partySlots)
		: popupFactory.CreateDefeatedPopup();
}

// Advice is shown only after defeats that stop the player's progress.
bool CampaignModeViewController::DeservesAdvice(BattleType lostBattle) const {
	if (lostBattle == BattleType::Boss) return true;
	return lostBattle == BattleType::Enemy && playerCache.currentStage() == playerCache.highestAchievedStage() &&
		!playerCache.isLatestStageComplete();
}

// The offer queues like a tutorial. Otherwise it could open between a dialogue and the hand that belongs to it.
void CampaignModeViewController::EvaluateDailyOffer() {
	if (!remoteConfig.featureFlags().storeV2Enabled) return;
	disposables.Add(playerCache.highestAchievedStageBinder().BindAndInvoke(this, [this] {
		if (IsDailyOfferDue())
			tutorialService.TryStartTutorial(DailyOfferTurn, WhileAlive(this, [this] { ShowDailyOffer(); }));
	}));
}

bool CampaignModeViewController::IsDailyOfferDue() const {
	return !storeCache.dailyOfferShown() &&
		HomeOfferAvailabilityChecker::IsOfferAvailableInHome(
			remoteConfig, storeCache, uiStateCache, playerCache, AppDateTime::UtcNow());
}

void CampaignModeViewController::ShowDailyOffer() {
	if (IsDailyOfferDue()) {
		popupFactory.CreateOfferPopup(storeCache.GetProductInstance(storeCache.bestOfferId()));
		storeService.MarkOfferShown();
	}
	tutorialService.MoveTutorialQueue(DailyOfferTurn);
}

void CampaignModeViewController::Dispose() {
	ViewController::Dispose();
	for (const auto& popup :
		{std::exchange(afkRewardsPopup, nullptr), std::exchange(presentedDefeatedPopup, nullptr)}) {
		if (popup) popup->Dismiss();
	}
}

} // namespace critters
