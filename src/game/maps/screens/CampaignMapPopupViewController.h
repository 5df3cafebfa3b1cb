#pragma once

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
#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// The popup of the map tab. It switches between the world map and the map of one region behind a cloud transition, and
// lets the party travel to the selected stage. The back button leads from a region to the world map, and from there it
// closes the popup.
class CampaignMapPopupViewController final : public AnimatedPopupViewController<GenericViewStackPopupView> {
public:
	NAMED(CampaignMapPopupViewController);
	// parentPopup may be null. It is dismissed when a stage is selected.
	CampaignMapPopupViewController(std::shared_ptr<IPopup> parentPopup, Set currencies, ViewControllerContext& context)
		: AnimatedPopupViewController(context),
		  parentPopup(std::move(parentPopup)),
		  currencies(std::move(currencies)) {}

	// Raised when a region map is completely visible.
	IEventBinder<>& onRegionMapPresented() { return regionMapPresented; }
	// Null until the page is loaded.
	Ref<WorldMapView> worldMapView() const { return worldMap ? worldMap->view : nullptr; }
	Ref<RegionMapView> regionMapView() const { return regionMap ? regionMap->view : nullptr; }

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnCloseDenied() override { GoBack(); }
	Set currenciesToPresent() const override { return currencies; }

	Task<> LoadContent();
	Task<bool> LoadOnce(std::shared_ptr<IViewController> page);
	void GoBack();
	// Shows the region that contains the stage; without a value, the world map.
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

} // namespace critters
