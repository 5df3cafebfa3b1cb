#pragma once

#include "game/campaign/AreaData.h"
#include "game/campaign/AreaIndex.h"
#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/events/Signal.h"
#include "game/ui/cells/AdvancedImageCellData.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/picture/Sprite.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

// The state of a level compared to the player's progress, or the kind of a portal.
ENUM(MiniMapDotState, todo, doing, done, portalEntrance, portalExit);

MiniMapDotState GetDotState(const AreaIndex& latestStage, const AreaIndex& stage, bool isPortal);

// Converts from the data's coordinates, which start at the top left, to those of the UI, which start at the bottom
// left.
Vector2 PlaceOnMap(const MiniMapCoordinate& coordinate);

struct MiniMapDotViewArgs {
	const LevelData* levelData = nullptr; // null for portals
	MiniMapCoordinate coordinate = {};
	std::int32_t levelIndex = -1;
	std::int32_t areaIndex = 0;
	std::int32_t difficulty = 0;
	MiniMapDotState state{};
	bool isButtonEnabled = false;
	std::optional<EquipmentInfoArgs> equipmentInfoArgs = {};
};

// The mark of a level or a portal on the mini map and the region map. On the region map it is a button, which also
// shows the equipment that the level drops.
class MiniMapDotView final : public Component {
public:
	Ref<UiButton> levelButton;
	Signal<> pressed;

	void Setup(const MiniMapDotViewArgs& dotArgs);
	void SetState(MiniMapDotState state);
	void ShowEquipment() { equipmentHolder->SetActive(true); }
	void HideEquipment() { equipmentHolder->SetActive(false); }
	void ToggleRaycast(bool on) { dotImage->SetTakesTouches(on); }
	bool IsPortal() const;
	const LevelData* level() const { return args.levelData; }
	std::int32_t levelId() const { return args.levelIndex; }

	void List(Members& m) override;
	void OnCreated() override;

private:
	void SetupPreview();
	const Sprite& SpriteOf(MiniMapDotState state) const;

	Ref<Image> dotImage;
	Sprite achievedSprite;
	Sprite lockedSprite;
	Sprite doingSprite;
	Sprite portalSprite;
	Ref<Object> equipmentHolder;
	Ref<Object> questionEquipment;
	Ref<EquipmentCard> equipmentCard;
	MiniMapDotViewArgs args;
};

} // namespace critters
