/*
 * Shows the world map, a region, the details of a stage and the hand that points at the map
 * button. Both map stops tap the same menu tab and name WorldMapView as their view; RegionMap then
 * goes on into a region in its pose, so it ends on a different screen from the one it names.
 */
#include "game/maps/screens/region/RegionMapView.h"
#include "game/maps/screens/world/WorldMapView.h"
#include "game/rules/MenuTabType.h"
#include "game/shell/menu/MenuTabViewController.h"
#include "game/ui/popups/PopupArguments.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/PopupPresentationArgs.h"
#include "game/ui/widgets/IClickable.h"
#include "kit/SaveBuilder.h"
#include "kit/TestPlayer.h"
#include "play/tour/Tour.h"

namespace {

void OpenRegion(TestPlayer& player) {
	const auto& world = player.WaitFor<WorldMapView>();
	// The view can exist before its islands are ready, so finding it is not enough to go on.
	player.WaitUntil("the islands", [&] { return world.isReady(); });
	// Goes from the Here marker up to its parent and looks for the banner there, which gives the
	// banner beside the marker and not that of another island. Both must exist, as the result is
	// dereferenced.
	player.Tap(*player.WaitFor("AreaIslandView/Here").parent()->FindNamed("Banner"));
	player.WaitFor<RegionMapView>();
	// The back button can be tapped only when nothing covers it, which serves as the sign that the
	// region is in view.
	player.WaitUntil("clear skies", [&] { return player.CanTap("GenericViewStackPopupView/Back"); });
	player.Wait(1);
}

void ReachSecondDifficulty(SaveBuilder& save) { save.ReachStage({1, 3, 3}); }

void DescribeStage(TestPlayer& player) {
	player.Get<PopupFactory>().CreateLevelSelectPopup({0, 2, 3}, PopupFactory::DetailPresentation);
}

void PointAtTheMap(TestPlayer& player) {
	PopupFactory& popups = player.Get<PopupFactory>();
	popups.CreateInteractionPromptPopup(Ref<IClickable>(popups.mainMenu()->GetButton(MenuTabType::Map)), false,
		PopupShowBehavior::None, HandFlags::FlipVertical);
}

const TourStops maps{
	{.name = "WorldMap",
		.shows = "WorldMapView",
		.tap = "MenuTabView/Map",
		.pose = [](TestPlayer& player) { player.Wait(1); },
		.isMain = true},
	{.name = "RegionMap",
		.shows = "WorldMapView",
		.tap = "MenuTabView/Map",
		.pose = OpenRegion,
		.prepare = ReachSecondDifficulty,
		.isMain = true},
	{.name = "LevelSelect", .shows = "LevelSelectPopupView", .open = DescribeStage},
	{.name = "PointingHand", .shows = "InteractionPromptPopupView", .open = PointAtTheMap},
};

} // namespace
