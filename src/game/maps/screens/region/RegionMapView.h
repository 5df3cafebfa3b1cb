/*
 * Declares the map of an area and the data it needs. The owner passes a complete RegionMapArgs to
 * Setup, then places the party leader, and listens to the two signals. The view keeps its dots
 * between areas but not the args, so the owner has to remember which area and difficulty are
 * shown.
 */
#pragma once

#include "game/campaign/AreaData.h"
#include "game/campaign/AreaIndex.h"
#include "game/events/Signal.h"
#include "game/icons/IAsyncSpriteProvider.h"
#include "game/maps/screens/dots/MiniMapDotView.h"
#include "game/maps/screens/pickers/DifficultyDropdownView.h"
#include "game/ui/cells/AdvancedImageCellData.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/scene/TemplateRef.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/LocalizedString.h"

namespace critters {

// The display data of one area at one difficulty.
struct RegionMapArgs {
	// Not owned, and must not be null when passed to Setup.
	const AreaData* areaData = nullptr;
	AreaIndex highestAchievedStage = {};
	// Combined with the area and a level's index to find the state of each dot.
	std::int32_t selectedDifficulty = 0;
	LocalizedString setEffectBonus = {};
	std::vector<EquipmentInfoArgs> equipmentInfoArgs = {}; // indexed by level
	std::shared_ptr<IAsyncSpriteProvider> equipmentIconProvider = {};
	Color equipmentSetColor = {};
	std::string equipmentRange = {};
	std::shared_ptr<IAsyncSpriteProvider> mapProvider = {};
};

// The map of one region: its picture with a mark for each level, and the equipment set that can be found there.
class RegionMapView final : public Component {
public:
	// Only reports the choice. The map stays as it is until Setup is called with new args.
	Signal<std::int32_t> onDifficultyChanged;
	// Carries the level's index within the area, starting at 0.
	Signal<std::int32_t> onLevelClicked;

	void SetupDifficultyDropdown(std::int32_t currentDifficulty, std::int32_t highestAchievedDifficulty,
		const DifficultyDropdownView::Difficulties& difficulties);
	void Setup(const RegionMapArgs& args);
	// Changes only the picture. UpdatePartyLeader decides whether and where it is shown.
	void ChangePartyLeaderSprite(std::shared_ptr<IAsyncSpriteProvider> leader) { characterIcon->SetProvider(leader); }
	// Call it after Setup, since it reads the position of the level's dot.
	void UpdatePartyLeader(bool show, std::int32_t level);
	// Null until an area is shown.
	Ref<UiButton> finalLevelDot() const { return finalLevelDot_; }

	void List(Members& m) override;
	void OnCreated() override;

private:
	void SetupSetInformation(const RegionMapArgs& args);
	void SetupLevelDots(const RegionMapArgs& args);
	void SetupPortalDots(const RegionMapArgs& args);

	Ref<AsyncImage> characterIcon;
	Ref<AsyncImage> islandMapBackground;
	Ref<Label> areaName;
	Ref<AsyncImage> setIcon;
	Ref<Image> setIconBg;
	Ref<Label> setName;
	Ref<Label> setStars;
	Ref<Label> setBonus;
	Ref<DifficultyDropdownView> difficultyDropdown;
	TemplateRef dotTemplate;
	Ref<Object> mapDotsHolder;
	// Added to the height of the dot: with 20, a leader at the dot (60, -20) stands at (60, 0).
	float characterOffsetY = 0;
	std::vector<Ref<MiniMapDotView>> spawnedDots; // indexed by level
	// The entrance, then the exit. Filled once in OnCreated.
	std::vector<Ref<MiniMapDotView>> portalDots;
	Ref<UiButton> finalLevelDot_;
};

} // namespace critters
