#pragma once

#include "base/events/BindableEvent.h"
#include "engine/tasks/Task.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/gameplay/GameplayService.h"
#include "game/maps/screens/region/RegionMapView.h"
#include "game/maps/screens/region/RegionMapViewController.h"
#include "game/maps/screens/world/WorldMapView.h"
#include "game/maps/screens/world/WorldMapViewController.h"
#include "game/ui/controllers/IViewController.h"
#include "game/ui/popups/AnimatedPopupViewController.h"
#include "game/ui/popups/GenericViewStackPopupView.h"
#include "game/ui/popups/IPopup.h"
#include "game/ui/transitions/CloudTransitionViewController.h"

// The popup of the map's tab. It turns between the world map and the map of one region behind clouds, and sends the
// party to the stage that is chosen there. Going back leads from a region to the world, and only from there out.
class CampaignMapPopupViewController final : public AnimatedPopupViewController<GenericViewStackPopupView> {
public:
	// The parent popup, which may be null, is dismissed when a stage is chosen.
	CampaignMapPopupViewController(std::shared_ptr<IPopup> parentPopup, Set currencies, ViewControllerContext& context)
		: AnimatedPopupViewController(context),
		  parentPopup(std::move(parentPopup)),
		  currencies(std::move(currencies)) {}

	// The clouds have cleared over a region.
	IEventBinder<>& onRegionMapPresented() { return regionMapPresented; }
	// Null until that page is loaded.
	Ref<WorldMapView> worldMapView() const { return worldMap ? worldMap->view : nullptr; }
	Ref<RegionMapView> regionMapView() const { return regionMap ? regionMap->view : nullptr; }

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnCloseDenied() override { GoBack(); }
	Set currenciesToPresent() const override { return currencies; }

	Task<> LoadContent();
	Task<bool> LoadOnce(std::shared_ptr<IViewController> page);
	void GoBack();
	// To the region of that stage, or without one to the world.
	Task<> SwitchPage(std::optional<AreaIndex> region);
	void ShowPage(bool isRegion);
	Task<> Depart(AreaIndex stage);

	GameplayService& gameplayService = Inject();
	const std::shared_ptr<IPopup> parentPopup;
	const Set currencies;
	std::shared_ptr<WorldMapViewController> worldMap;
	std::shared_ptr<RegionMapViewController> regionMap;
	std::shared_ptr<CloudTransitionViewController> clouds;
	BindableEvent<> regionMapPresented;
	bool transitioning = false;
};
