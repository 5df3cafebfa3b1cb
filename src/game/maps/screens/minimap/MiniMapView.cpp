/*
 * Moves the area's map below a leader picture by changing the map's pivot. LoadAreaMap builds the
 * dots, and MoveToCoordinate then jumps or walks to a level. A walk consists of two motions: a
 * scroll of the map, which ends by itself, and an endless wobble of the leader, which has to be
 * stopped.
 */
#include "game/maps/screens/minimap/MiniMapView.h"

#include "game/shell/menu/StageName.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/motion/Motions.h"

namespace critters {

namespace {

constexpr float WobbleAngle = 33;
constexpr double WobbleTime = 0.1; // seconds
constexpr double WalkDelay = 1;
constexpr double WalkTime = 3;

} // namespace

void MiniMapView::List(Members& m) {
	m("characterIcon", characterIcon)("islandMapBackground", islandMapBackground)("levelButton", levelButton);
	m("areaNameText", areaNameText)("map", map)("dotTemplate", dotTemplate)("mapDotsHolder", mapDotsHolder);
	m("characterOffsetY", characterOffsetY)("dotScale", dotScale);
}

// For a later change of area LoadAreaMap is enough, as it leaves the leader and the button's
// listener alone.
void MiniMapView::Setup(const MiniMapViewArgs& args, std::function<void()> onLevelButtonPressed) {
	LoadAreaMap(args);
	characterIcon->object().transform().SetPosition({0, characterOffsetY, 0});
	levelButton->AddListener(std::move(onLevelButtonPressed));
}

void MiniMapView::LoadAreaMap(const MiniMapViewArgs& args) {
	// Forgets the level of the old map, so that the next move does not mark a dot of the new map
	// as done.
	currentLevel = -1;
	islandMapBackground->SetProvider(args.islandMapBackground);
	mapDotsHolder->Clear();
	spawnedDots.clear();
	// Levels come before portals and have to be in level order, because MoveToCoordinate uses the
	// level number as an index into spawnedDots.
	for (const auto& dot : args.dots) AddDot(dot, Format("Minimap Dot Level {0}", dot.levelIndex));
	for (const auto& dot : args.portalDots) AddDot(dot, dot.levelIndex == 0 ? "Portal Exit" : "Portal Entrance");
}

void MiniMapView::AddDot(const MiniMapDotViewArgs& args, std::string name) {
	Object& dot = dotTemplate.Instantiate(mapDotsHolder.get());
	dot.SetName(std::move(name));
	dot.transform().rectangle()->SetAnchoredPosition(PlaceOnMap(args.coordinate));
	spawnedDots.push_back(dot.Find<MiniMapDotView>());
	spawnedDots.back()->Setup(args);
	// Multiplied instead of set, because a portal may be mirrored by a negative scale.
	dot.transform().SetScale(dot.transform().scale() * dotScale);
}

void MiniMapView::UpdateArea(const std::string& areaNameKey, std::int32_t levelIndex) {
	areaNameText->SetText(StageName(areaNameKey, levelIndex));
}

void MiniMapView::MoveToCoordinate(const MiniMapCoordinate& coordinate, std::int32_t level, bool instantaneous) {
	if (currentLevel >= 0 && currentLevel < std::ssize(spawnedDots))
		spawnedDots[currentLevel]->SetState(MiniMapDotState::done);
	currentLevel = level;
	// Ends an earlier walk before a new one starts, so that two scrolls never compete for the
	// pivot.
	scroll.CompleteAndKill();
	StopWalking();

	// The map's pivot is the point below the leader's picture.
	const Vector2 position = PlaceOnMap(coordinate);
	// A pivot is a fraction of the map's size. On a map of 1024 by 1024, the coordinate (256, 256)
	// is placed at (256, 768) and gives (0.25, 0.75).
	const Vector2 pivot{position.x / map->width(), position.y / map->height()};
	if (instantaneous) return map->SetPivot(pivot);
	WalkTo(pivot);
}

void MiniMapView::WalkTo(Vector2 pivot) {
	Object& leader = characterIcon->object();
	// Mirrors the leader when the target lies to the left of the current pivot.
	leader.transform().SetScale({pivot.x < map->pivot().x ? -1.0f : 1.0f, 1, 1});
	// Loops without end and has no delay, so the leader wobbles during the wait as well: 1 + 3 = 4
	// seconds for a full walk.
	wobble = TurnTo(leader, {0, 0, WobbleAngle}, WobbleTime).SetEasing(Easing::InOutCubic).SetLoops(-1, true);
	scroll = PivotTo(*map, pivot, WalkTime).SetDelay(WalkDelay);
	scroll.WhenCompleted(WhileAlive(this, [this] { StopWalking(); }));
}

void MiniMapView::StopWalking() {
	wobble.Kill();
	// Killing the motion can leave the leader tilted, so the angle is reset. The scale is kept,
	// and the leader goes on facing the way it walked.
	characterIcon->object().transform().SetAngles({});
}

} // namespace critters
