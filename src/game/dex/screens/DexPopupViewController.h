#pragma once

#include "game/dex/screens/DexPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

class BadgeRepository;
class CharacterRepository;
class DexAchievementViewController;
class DexBadgeGridHandler;
class DexCritterGridHandler;
class DexCritterPageViewController;
class DexService;
class DexSquareView;
class IDexReader;
class IPlayerCacheReader;
struct BadgeInformation;
struct CharacterInformation;

// What the dex shows when it opens.
struct DexOpening {
	bool openAchievementsTab = false;
	bool hasCrittersToCollect = false; // sorts species with an uncollected reward first
	std::string targetCritterId = {};  // opens the page of this species
	bool presentBaby = false;          // plays the entrance of a newly caught baby
};

// Runs the dex, the player's collection book. It switches between the pages and collects the rewards for caught
// species. Each grid, the page of a species and that of a badge have classes of their own. A grid is created when it is
// first shown.
class DexPopupViewController final : public AnimatedPopupViewController<DexPopupView> {
public:
	NAMED(DexPopupViewController);
	DexPopupViewController(DexOpening opening, ViewControllerContext& context);

	void SelectTab(DexPopupState tabType) { view->SetState(tabType, false); }
	void ShowCritterTabView(
		std::shared_ptr<const CharacterInformation> character, bool isDiscovered, bool playBabyPresentation = false);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnDispose() override;
	void OnCloseDenied() override;
	Set currenciesToPresent() const override { return NoCurrencies; }

	Task<> LoadParts(CancellationToken cancellation);
	void BindView();
	void EvaluateLeaderboardButton();
	void NextOrderingMode();
	void BackToGridView();
	void RefreshGridView();
	void RefreshAchievementsGridView();
	void UpdateDiscoveredCrittersCount();
	void OnBadgeCardClicked(const std::shared_ptr<BadgeInformation>& badge);
	void ShowMoreInfo(Ref<DexSquareView> square);
	void TryCollectReward(Ref<DexSquareView> square);

	const IPlayerCacheReader& playerCache = Inject();
	const CharacterRepository& characterRepository = Inject();
	const BadgeRepository& badgeRepository = Inject();
	const IDexReader& dexCache = Inject();
	DexService& dexService = Inject();

	const DexOpening opening;
	OrderingMode orderingMode;
	bool hasReportedOpening = false;
	bool hasTurnedToPage = false;
	std::shared_ptr<DexCritterGridHandler> critterGridHandler;
	std::shared_ptr<DexBadgeGridHandler> badgeGridHandler;
	std::shared_ptr<DexCritterPageViewController> critterPage;
	std::shared_ptr<DexAchievementViewController> achievement;
};

} // namespace critters
