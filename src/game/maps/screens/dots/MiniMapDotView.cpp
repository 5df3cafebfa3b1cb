/*
 * Draws one mark of a level or a portal from the arguments given to Setup, which stores them first
 * because the equipment preview, the picture and the touch handling are then derived from them.
 * The free functions turn a stage's progress into the state of a mark and the map data into UI
 * positions.
 */
#include "game/maps/screens/dots/MiniMapDotView.h"

namespace critters {

namespace {
constexpr float MapHeight = 1024;
}

// Portals are decided first, without looking at the progress: level 0 gives the exit, another
// level the entrance.
MiniMapDotState GetDotState(const AreaIndex& latestStage, const AreaIndex& stage, bool isPortal) {
	using enum MiniMapDotState;
	if (isPortal) return stage.level == 0 ? portalExit : portalEntrance;
	if (stage == latestStage) return doing;
	return stage < latestStage ? done : todo;
}

// Keeps x and flips y, so that y = 200 becomes 1024 - 200 = 824.
Vector2 PlaceOnMap(const MiniMapCoordinate& coordinate) {
	return {coordinate.xPosition, MapHeight - coordinate.yPosition};
}

void MiniMapDotView::List(Members& m) {
	m("dotImage", dotImage)("levelButton", levelButton);
	m("achievedSprite", achievedSprite)("lockedSprite", lockedSprite)("doingSprite", doingSprite);
	m("portalSprite", portalSprite)("equipmentHolder", equipmentHolder);
	m("questionEquipment", questionEquipment)("equipmentCard", equipmentCard);
}

void MiniMapDotView::OnCreated() {
	levelButton->clicked().Bind(this, [this] {
		// Checked at the time of the press, because Setup can replace the arguments after this
		// binding.
		if (args.isButtonEnabled) pressed.Trigger();
	});
}

bool MiniMapDotView::IsPortal() const {
	return args.state == MiniMapDotState::portalEntrance || args.state == MiniMapDotState::portalExit;
}

void MiniMapDotView::Setup(const MiniMapDotViewArgs& dotArgs) {
	args = dotArgs;
	SetupPreview();
	SetState(args.state);
	ToggleRaycast(args.isButtonEnabled);
}

void MiniMapDotView::SetupPreview() {
	const auto& preview = args.equipmentInfoArgs;
	// The optional is tested before it is dereferenced, so the order of these conditions matters.
	if (!args.isButtonEnabled || IsPortal() || !preview || !preview->equipmentIconProvider) return HideEquipment();
	ShowEquipment();
	// The last level can drop any equipment.
	const bool isSurprise = args.levelIndex >= AreaIndex::LastLevel;
	questionEquipment->SetActive(isSurprise);
	equipmentCard->SetActive(!isSurprise);
	if (isSurprise) return;
	equipmentCard->SetInteractable(false);
	equipmentCard->Setup(
		preview->equipmentIconProvider, preview->setIconProvider, preview->backgroundColor, preview->setColor);
}

// Changes the picture but not args.state, so IsPortal keeps answering for the state given to
// Setup. Both kinds of portal share a sprite, and the entrance is mirrored.
void MiniMapDotView::SetState(MiniMapDotState state) {
	dotImage->SetSprite(SpriteOf(state));
	if (state == MiniMapDotState::portalEntrance) object().transform().SetScale({-1, 1, 1});
}

const Sprite& MiniMapDotView::SpriteOf(MiniMapDotState state) const {
	switch (state) {
	case MiniMapDotState::todo: return lockedSprite;
	case MiniMapDotState::doing: return doingSprite;
	case MiniMapDotState::done: return achievedSprite;
	default: return portalSprite;
	}
}

} // namespace critters
