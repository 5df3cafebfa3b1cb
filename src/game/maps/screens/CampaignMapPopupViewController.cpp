/*
 * Runs the map popup as a set of pages that are swapped behind clouds. OnLoadComplete creates and
 * connects the page controllers, LoadContent loads the world map, and the region map and clouds
 * load when first needed. SwitchPage and Depart share the transitioning flag, so only one of them
 * runs at a time, and GoBack does nothing meanwhile.
 */
#include "game/maps/screens/CampaignMapPopupViewController.h"

#include "game/logging/AppLogger.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/engine/assets/AssetKey.h"
#include "velmora/engine/tasks/TaskGroups.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {
constexpr double SettleTime = 0.1; // seconds between loading and showing, so that neither stutters
}

Task<> CampaignMapPopupViewController::OnLoadComplete(CancellationToken) {
	// A denied request to close arrives in OnCloseDenied, which goes back one page instead.
	SetCanClose(false);
	view->Setup(iconCacheProvider().GetIcon(AssetKey("map-screen-bg")));
	worldMap = Own(viewControllerFactory.CreateWorldMap());
	regionMap = Own(viewControllerFactory.CreateRegionMap());
	clouds = Own(viewControllerFactory.CreateCloudTransition());
	disposables.Add(worldMap->onAreaSelected.Bind(this, [this](const AreaIndex& area) { SwitchPage(area).Forget(); }));
	disposables.Add(regionMap->onStageSelected.Bind(this, [this](const AreaIndex& stage) { Depart(stage).Forget(); }));
	disposables.Add(
		regionMap->onDifficultyChanged.Bind(worldMap.get(), &WorldMapViewController::HandleDifficultySelected));
	// Not awaited, so the popup finishes its own loading while the world map still loads.
	LoadContent().Forget();
	co_return;
}

Task<> CampaignMapPopupViewController::LoadContent() {
	if (!co_await worldMap->Load(view->viewStackParent, disposeToken())) co_return;
	disposables.Add(view->onBackButtonPressed().Bind(this, &CampaignMapPopupViewController::GoBack));
	co_await Delay(SettleTime, disposeToken());
	co_await view->ShowContent(disposeToken());
}

// Returns whether the page can be shown. The page is passed by value, which keeps it alive while
// the coroutine waits.
Task<bool> CampaignMapPopupViewController::LoadOnce(std::shared_ptr<IViewController> page) {
	if (page->loaded()) co_return true;
	co_await Delay(SettleTime, disposeToken());
	try {
		co_await page->Load(view->viewStackParent, disposeToken());
	} catch (const std::exception&) {
		// The clouds must disappear in any case.
		AppLogger::Exception(std::current_exception());
	}
	// The catch above may also have caught a cancellation. This ends the coroutine then, before it
	// continues with a disposed popup.
	disposeToken().ThrowIfCancelled();
	co_return page->loaded();
}

void CampaignMapPopupViewController::GoBack() {
	if (transitioning) return;
	// A region map that was never loaded or is disabled means that the world map is showing.
	if (!regionMap->loaded() || !regionMap->enabled()) return Close();
	SwitchPage(std::nullopt).Forget();
}

Task<> CampaignMapPopupViewController::SwitchPage(std::optional<AreaIndex> region) {
	if (std::exchange(transitioning, true)) co_return;
	view->DisableContentInteraction();
	// Runs on failure and cancellation too, when the view may already be gone.
	const ScopeExit restore([this] {
		transitioning = false;
		if (view) view->EnableContentInteraction();
	});

	co_await LoadOnce(clouds);
	co_await clouds->PlayTransitionIn(disposeToken());
	// Loading happens while the clouds cover the screen. If the region map fails to load, the
	// world map is shown again.
	const bool showsRegion = region && co_await LoadOnce(regionMap);
	ShowPage(showsRegion);
	if (showsRegion) regionMap->PresentArea(*region);
	view->EnableContentInteraction();
	co_await clouds->PlayTransitionOut(disposeToken());
	// The transitioning flag is still set here, so a handler that calls GoBack directly has no
	// effect.
	if (showsRegion) regionMapPresented.Trigger();
}

void CampaignMapPopupViewController::ShowPage(bool isRegion) {
	view->backButton->SetActive(isRegion);
	if (isRegion) {
		worldMap->Disable();
		regionMap->SetSiblingIndex(1); // below the clouds
		regionMap->Enable();
	} else {
		regionMap->Disable();
		worldMap->Enable();
	}
}

Task<> CampaignMapPopupViewController::Depart(AreaIndex stage) {
	// The flag is not reset, since the popup is disposed at the end in any case, even if selecting
	// the stage fails.
	if (std::exchange(transitioning, true)) co_return;
	SetInteractable(false);
	const ScopeExit leave([this] { Dispose(); });
	if (parentPopup) parentPopup->Dismiss();
	// The region map is removed only when the stage is selected and the clouds are closed, so the
	// change stays covered. The clouds are already loaded, because SwitchPage loads them before it
	// shows a region.
	co_await WhenAll({gameplayService.SelectStage(stage, disposeToken()), clouds->PlayTransitionIn(disposeToken())});
	regionMap->Disable();
	view->HideElements();
	co_await clouds->PlayTransitionOut(disposeToken());
}

} // namespace critters
