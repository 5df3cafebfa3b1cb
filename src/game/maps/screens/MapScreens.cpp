/*
 * Connects the map screens to the rest of the game. It registers their view classes by name and
 * defines the factory methods for the map controllers and popups. The campaign map popup gets its
 * world and region pages from the methods here, while popups are opened through Push, which takes
 * the presentation first and then the controller's own arguments.
 */
#include "game/campaign/AreaIndex.h"
#include "game/maps/screens/CampaignMapPopupViewController.h"
#include "game/maps/screens/dots/MiniMapDotView.h"
#include "game/maps/screens/levels/LevelCellView.h"
#include "game/maps/screens/levels/LevelListView.h"
#include "game/maps/screens/levels/SetDropCell.h"
#include "game/maps/screens/minimap/MiniMapView.h"
#include "game/maps/screens/minimap/MiniMapViewController.h"
#include "game/maps/screens/pickers/DifficultyDropdownView.h"
#include "game/maps/screens/pickers/StageDropdownView.h"
#include "game/maps/screens/pickers/StageDropdownViewCell.h"
#include "game/maps/screens/region/LevelSelectPopupView.h"
#include "game/maps/screens/region/LevelSelectPopupViewController.h"
#include "game/maps/screens/region/MapIconView.h"
#include "game/maps/screens/region/RegionMapView.h"
#include "game/maps/screens/region/RegionMapViewController.h"
#include "game/maps/screens/world/AreaIslandView.h"
#include "game/maps/screens/world/WorldMapView.h"
#include "game/maps/screens/world/WorldMapViewController.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/PopupPresentationArgs.h"
#include "game/wallet/PopupCurrencies.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

// Each name equals the name of its class. The list covers whole screens as well as the cells, dots
// and icons within them.
void RegisterMapScreens() {
	ComponentTypes::Add<AreaIslandView>("AreaIslandView");
	ComponentTypes::Add<DifficultyDropdownView>("DifficultyDropdownView");
	ComponentTypes::Add<LevelCellView>("LevelCellView");
	ComponentTypes::Add<LevelListView>("LevelListView");
	ComponentTypes::Add<LevelSelectPopupView>("LevelSelectPopupView");
	ComponentTypes::Add<MapIconView>("MapIconView");
	ComponentTypes::Add<MiniMapDotView>("MiniMapDotView");
	ComponentTypes::Add<MiniMapView>("MiniMapView");
	ComponentTypes::Add<RegionMapView>("RegionMapView");
	ComponentTypes::Add<SetDropCell>("SetDropCell");
	ComponentTypes::Add<StageDropdownView>("StageDropdownView");
	ComponentTypes::Add<StageDropdownViewCell>("StageDropdownViewCell");
	ComponentTypes::Add<WorldMapView>("WorldMapView");
}

ViewControllerFactory::Controller ViewControllerFactory::CreateMiniMap() { return Create<MiniMapViewController>(); }

// This and CreateRegionMap return the concrete type, unlike CreateMiniMap, because the campaign
// map popup binds to the controllers' own events and calls methods such as PresentArea.
std::shared_ptr<WorldMapViewController> ViewControllerFactory::CreateWorldMap() {
	return Create<WorldMapViewController>();
}

std::shared_ptr<RegionMapViewController> ViewControllerFactory::CreateRegionMap() {
	return Create<RegionMapViewController>();
}

PopupFactory::Popup PopupFactory::CreateCampaignMapPopup() {
	// The empty Popup is the parent popup, so selecting a stage dismisses no other popup. The last
	// argument is what the popup returns from currenciesToPresent.
	return Push<CampaignMapPopupViewController>(MenuPresentation, Popup(), PopupCurrencies::NoCurrencies);
}

PopupFactory::Popup PopupFactory::CreateLevelSelectPopup(
	const AreaIndex& area, const PopupPresentationArgs& presentation) {
	// The caller chooses the presentation here, whereas the campaign map is always pushed with the
	// menu presentation. The area goes on to the controller.
	return Push<LevelSelectPopupViewController>(presentation, area);
}

} // namespace critters
