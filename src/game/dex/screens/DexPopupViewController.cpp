/*
 * Connects the dex view with the cache, the repositories and the service. On loading, it creates
 * the page controllers, binds the view's events and then selects a tab. That order matters,
 * because entering a grid triggers the event whose handler creates or refreshes the grid. Pages
 * for a species or badge are filled while the content is faded out. The flag hasTurnedToPage
 * records whether the player went there from a grid, which decides what the back key does.
 */
#include "game/dex/screens/DexPopupViewController.h"

#include "game/account/NetworkConnection.h"
#include "game/analytics/Analytics.h"
#include "game/badges/BadgeRepository.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/dex/DexService.h"
#include "game/dex/screens/badges/DexAchievementViewController.h"
#include "game/dex/screens/badges/DexBadgeGridHandler.h"
#include "game/dex/screens/critters/DexCritterGridHandler.h"
#include "game/dex/screens/page/DexCritterPageViewController.h"
#include "game/logging/AppLogger.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/rewards/RewardFlights.h"
#include "velmora/base/events/WhileAlive.h"

namespace critters {

namespace {

// The filter button walks through a ring: DexNumber, HasRewardToCollect, Known, and back to
// DexNumber. Both orders that the constructor can choose lie on it. Another order throws, so a new
// one needs its own case here.
OrderingMode OrderAfter(OrderingMode order) {
	switch (order) {
	case OrderingMode::DexNumber: return OrderingMode::HasRewardToCollect;
	case OrderingMode::HasRewardToCollect: return OrderingMode::Known;
	case OrderingMode::Known: return OrderingMode::DexNumber;
	default: throw ArgumentException("The dex has no order " + NameOf(order));
	}
}

} // namespace

DexPopupViewController::DexPopupViewController(DexOpening opening, ViewControllerContext& context)
	: AnimatedPopupViewController(context),
	  opening(opening),
	  orderingMode(opening.hasCrittersToCollect ? OrderingMode::HasRewardToCollect : OrderingMode::DexNumber) {
	// With closing denied, OnCloseDenied gets to choose between going back to a grid and closing.
	// The close button calls Close directly.
	SetCanClose(false);
}

Task<> DexPopupViewController::OnLoadComplete(CancellationToken cancellation) {
	analytics.SendEvent("DexPopupOpened", true);
	// Set only after the opening was sent, so OnDispose reports a closing only for a dex that has
	// reported its opening.
	hasReportedOpening = true;
	// The page controllers must be loaded before a page can be shown, since showing one calls
	// them.
	co_await LoadParts(cancellation);
	BindView();
	EvaluateLeaderboardButton();
	view->SetDexScore(dexCache.score().value());
	view->SetFilter(orderingMode);
	UpdateDiscoveredCrittersCount();

	// This enters the grid without a fade and so creates its handler. It happens even when a
	// target species is given, whose page then fades in over the grid.
	SelectTab(opening.openAchievementsTab ? DexPopupState::AchievementsGridView : DexPopupState::GridView);
	// Goes straight to ShowCritterTabView, which leaves hasTurnedToPage false. The back key
	// therefore closes a dex that was opened on a species, instead of leading to the grid.
	if (!opening.targetCritterId.empty())
		ShowCritterTabView(characterRepository.characters.At(opening.targetCritterId), true, opening.presentBaby);
}

void DexPopupViewController::OnDispose() {
	if (hasReportedOpening) analytics.SendEvent("DexPopupClosed", true);
}

Task<> DexPopupViewController::LoadParts(CancellationToken cancellation) {
	critterPage = Own(viewControllerFactory.Create<DexCritterPageViewController>());
	achievement = Own(viewControllerFactory.Create<DexAchievementViewController>());
	disposables.Add(critterPage->onShowMoreInfo().Bind(this, &DexPopupViewController::ShowMoreInfo));
	disposables.Add(critterPage->onCollectReward().Bind(this, &DexPopupViewController::TryCollectReward));
	co_await critterPage->LoadWithView(view->critterPage, cancellation, false);
	co_await achievement->LoadWithView(view->achievementView, cancellation, false);
}

void DexPopupViewController::BindView() {
	using Self = DexPopupViewController;
	// The handlers for the grids have to be bound before the first SelectTab, or its event would
	// go unheard and the grid would stay empty. BindAndInvoke also sets the achievements pip at
	// once, without waiting for a change.
	disposables.Add({view->closeButton->clicked().Bind(this, &Self::Close),
		view->filterButton->clicked().Bind(this, &Self::NextOrderingMode),
		view->backButton->clicked().Bind(this, &Self::BackToGridView),
		view->dexScoreInfoButton->clicked().Bind(this, [this] { popupFactory.CreateDexScoreSystem(); }),
		view->onGridViewEntered().Bind(this, &Self::RefreshGridView),
		view->onAchievementsGridViewEntered().Bind(this, &Self::RefreshAchievementsGridView),
		dexCache.hasAnyBadgeRewardToCollect().BindAndInvoke(
			this, [this](bool waits) { view->achievementsPip->SetActive(waits); })});
}

void DexPopupViewController::EvaluateLeaderboardButton() {
	// Decided once, while the dex loads. The view switches the button inside this container on and
	// off with the tabs, so changing tabs does not undo the choice made here.
	view->leaderboardButtonContainer->SetActive(!IsBlank(playerCache.serverId()) && NetworkConnection::isConnected());
	disposables.Add(
		view->leaderboardButton->clicked().Bind(this, [this] { popupFactory.CreateDexLeaderboardPopup(); }));
}

void DexPopupViewController::NextOrderingMode() {
	orderingMode = OrderAfter(orderingMode);
	view->SetFilter(orderingMode);
	// There is no handler until the grid is first shown. It then receives the current order
	// through Initialize.
	if (critterGridHandler) critterGridHandler->UpdateSorting(orderingMode);
}

void DexPopupViewController::BackToGridView() {
	// The page of a badge leads to the grid of badges, and any other state to the grid of species.
	const bool showsBadge = view->currentState() == DexPopupState::AchievementView;
	view->SetState(showsBadge ? DexPopupState::AchievementsGridView : DexPopupState::GridView, true);
}

// The back key leads from a page to its grid, unless the dex has opened on this page.
void DexPopupViewController::OnCloseDenied() { hasTurnedToPage ? BackToGridView() : Close(); }

// Runs each time the grid is entered. The first call creates the handler and binds its events, and
// later calls return early with a refresh, so nothing is bound twice. The count is renewed in both
// cases.
void DexPopupViewController::RefreshGridView() {
	hasTurnedToPage = false;
	UpdateDiscoveredCrittersCount();
	if (critterGridHandler) return critterGridHandler->RefreshGrid();
	critterGridHandler = std::make_shared<DexCritterGridHandler>(
		view->critterGrid, view->squareViewTemplate, iconCacheProvider(), dexCache);
	disposables.Add(critterGridHandler->onShowMoreInfo().Bind(this, &DexPopupViewController::ShowMoreInfo));
	disposables.Add(critterGridHandler->onCollectReward().Bind(this, &DexPopupViewController::TryCollectReward));
	critterGridHandler->Initialize(characterRepository, orderingMode);
}

// Works like RefreshGridView: the handler is created on the first visit and only refreshed after
// that.
void DexPopupViewController::RefreshAchievementsGridView() {
	hasTurnedToPage = false;
	if (badgeGridHandler) return badgeGridHandler->RefreshGrid();
	badgeGridHandler = std::make_shared<DexBadgeGridHandler>(
		view->badgeGrid, view->badgeCardViewTemplate, iconCacheProvider(), dexCache);
	disposables.Add(badgeGridHandler->onBadgeCardClicked().Bind(this, &DexPopupViewController::OnBadgeCardClicked));
	badgeGridHandler->Initialize(badgeRepository);
}

// Baby and adult count as separate entries. With three species, one caught at both ages and one
// only as a baby, this shows 3 of 6.
void DexPopupViewController::UpdateDiscoveredCrittersCount() {
	constexpr int EntriesPerSpecies = 2;
	int known = 0;
	for (const auto& [id, species] : characterRepository.characters)
		known += dexCache.IsCaught(id, CharacterAge::Baby) + dexCache.IsCaught(id, CharacterAge::Adult);
	view->UpdateDicoveredCrittersCount(
		known, EntriesPerSpecies * static_cast<int>(characterRepository.characters.size()));
}

void DexPopupViewController::ShowMoreInfo(Ref<DexSquareView> square) {
	// Set here and not in ShowCritterTabView, because that also serves the opening on a target
	// species, where the back key has to close the dex.
	hasTurnedToPage = true;
	ShowCritterTabView(square->character(), GetCharacterStates(dexCache, square->character()->id).isDiscovered());
}

void DexPopupViewController::ShowCritterTabView(
	std::shared_ptr<const CharacterInformation> character, bool isDiscovered, bool playBabyPresentation) {
	// The function runs later, in the middle of the fade, so it copies its arguments. The popup
	// may have been closed by then, hence the check. SelectTab comes before Show, so the page is
	// active when it is filled.
	view->AnimateButtonClick(WhileAlive(this, [=, this] {
		if (closed()) return;
		SelectTab(DexPopupState::CritterView);
		critterPage->Show(character, isDiscovered, playBabyPresentation);
	}));
}

void DexPopupViewController::OnBadgeCardClicked(const std::shared_ptr<BadgeInformation>& badge) {
	AppLogger::Debug("[Dex] Badge clicked: " + badge->id);
	// Makes the back key lead to the grid of badges, which clears the flag again when it is
	// entered.
	hasTurnedToPage = true;
	view->AnimateButtonClick(WhileAlive(this, [this, badge] {
		if (closed()) return;
		SelectTab(DexPopupState::AchievementView);
		achievement->Show(badge);
	}));
}

// Collects everything that waits on one square. If baby and adult are both caught and uncollected,
// two rewards are presented. If the baby's is already collected, only the adult's is.
void DexPopupViewController::TryCollectReward(Ref<DexSquareView> square) {
	const std::string& id = square->character()->id;
	for (const CharacterAge age : {CharacterAge::Baby, CharacterAge::Adult}) {
		if (!dexCache.IsCaught(id, age) || dexCache.IsRewardCollected(id, age)) continue;
		popupFactory.rewarder()->PresentAndApply(
			dexService.TryCollectReward(id, age), RewardSource::Dex, RewardFlights::Quick(square->rewardPosition()));
	}
	// Runs after both ages were tried, whether or not one of them had a reward.
	square->DisableReward();
}

} // namespace critters
