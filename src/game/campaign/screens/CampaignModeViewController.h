#pragma once

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/screens/CampaignModeView.h"
#include "game/campaign/screens/ICampaignTutorials.h"
#include "game/rules/MenuTabType.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class AudioViewController;
class IAfkRewardsReader;
class IPlayerCacheReader;
class IPopup;
class IStoreReader;
class IUIStateReader;
class PopupStackViewController;
class PreloaderViewController;
class StoreService;
class TutorialService;
class UINavigator;
class UIPointsOfInterest;
class WalletViewController;

// The main screen of the game. It loads the battle, the party slots, the tabs for the selected critter and the menu
// bar, prepares the tutorials, and hides the loading screen. Afterwards it opens popups for offline rewards, lost
// battles and the daily offer.
class CampaignModeViewController final : public ViewController<CampaignModeView> {
public:
	CampaignModeViewController(std::shared_ptr<WalletViewController> wallet,
		std::shared_ptr<PopupStackViewController> popupStack, MenuTabType initialMenuTab,
		ViewControllerContext& context);

	void Dispose() override;

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Task<> LoadViewComponents(CancellationToken cancellation);
	void HoldTutorials();
	void OnTopPopupChanged();
	Task<> ReleaseTutorials(CancellationToken cancellation);
	void PrepareTutorials();
	void OnAfkRewardsChanged(bool hasRewards);
	void OnPartyDefeated(BattleType battleType);
	bool DeservesAdvice(BattleType lostBattle) const;
	void EvaluateDailyOffer();
	bool IsDailyOfferDue() const;
	void ShowDailyOffer();

	PreloaderViewController& preloader = Inject();
	UIPointsOfInterest& uiPointsOfInterest = Inject();
	AudioViewController& audioViewController = Inject();
	IPlayerCacheReader& playerCache = Inject();
	IAfkRewardsReader& afkCache = Inject();
	IStoreReader& storeCache = Inject();
	IUIStateReader& uiStateCache = Inject();
	IGameplayReader& gameplayCache = Inject();
	StoreService& storeService = Inject();
	TutorialService& tutorialService = Inject();
	UINavigator& navigator = Inject();
	const std::shared_ptr<WalletViewController> wallet;
	const MenuTabType initialMenuTab;
	CampaignScreenParts parts;
	CancellationSource popupGap;
	std::shared_ptr<IPopup> afkRewardsPopup;
	std::shared_ptr<IPopup> presentedDefeatedPopup;
};

} // namespace critters
