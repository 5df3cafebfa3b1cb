/*
 * Declares the mini map view and the arguments that describe one area. The owner calls Setup once
 * the view exists, then MoveToCoordinate for each change of level, with LoadAreaMap before it when
 * the area changes. The dots, the current level and the two motions are shared between these
 * calls.
 */
#pragma once

#include "game/campaign/AreaData.h"
#include "game/icons/IAsyncSpriteProvider.h"
#include "game/maps/screens/dots/MiniMapDotView.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/scene/TemplateRef.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

// Everything that depends on the area. The position of a level in dots must equal its level
// number.
struct MiniMapViewArgs {
	std::shared_ptr<IAsyncSpriteProvider> islandMapBackground;
	std::vector<MiniMapDotViewArgs> dots;
	std::vector<MiniMapDotViewArgs> portalDots;
};

// Shows a section of the area's map. The party leader stays in the centre, and the map moves below it.
class MiniMapView final : public Component {
public:
	Ref<UiButton> levelButton;

	void Setup(const MiniMapViewArgs& args, std::function<void()> onLevelButtonPressed);
	// Replaces all dots, and leaves the pivot as it is until the next MoveToCoordinate.
	void LoadAreaMap(const MiniMapViewArgs& args);
	void ShowLevelButton(bool show) { levelButton->SetActive(show); }
	void UpdateArea(const std::string& areaNameKey, std::int32_t levelIndex);
	void ChangePartyLeaderSprite(std::shared_ptr<IAsyncSpriteProvider> leader) { characterIcon->SetProvider(leader); }
	// Also marks the previous level as done.
	void MoveToCoordinate(const MiniMapCoordinate& coordinate, std::int32_t level, bool instantaneous);

	void List(Members& m) override;

private:
	void AddDot(const MiniMapDotViewArgs& args, std::string name);
	void WalkTo(Vector2 pivot);
	void StopWalking();

	Ref<AsyncImage> characterIcon;
	Ref<AsyncImage> islandMapBackground;
	Ref<Label> areaNameText;
	Ref<Rectangle> map;
	TemplateRef dotTemplate;
	Ref<Object> mapDotsHolder;
	// Vertical position of the leader's picture, applied in Setup.
	float characterOffsetY = 0;
	// Multiplies the scale that a dot has after its own Setup.
	float dotScale = 0.5f;
	std::vector<Ref<MiniMapDotView>> spawnedDots; // levels first
	// Index into spawnedDots, or -1 while no level of the loaded map has been visited.
	std::int32_t currentLevel = -1;
	Tween scroll;
	// Runs until StopWalking kills it.
	Tween wobble;
};

} // namespace critters
