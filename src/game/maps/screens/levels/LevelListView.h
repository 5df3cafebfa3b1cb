#pragma once

#include "game/events/Signal.h"
#include "game/maps/screens/levels/LevelCellView.h"
#include "game/maps/screens/levels/SetDropCell.h"
#include "game/ui/cells/AdvancedImageCell.h"
#include "game/ui/cells/AdvancedImageCellData.h"
#include "game/ui/tooltips/EquipmentSlotWarningTooltip.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/scene/TemplateRef.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/ScrollView.h"

namespace critters {

struct LevelListData {
	std::string bannerText = {};
	std::vector<LevelCellData> levelCellData = {};
	std::vector<SetDropCellData> setDrops = {};
	std::vector<AdvancedImageCellData> itemDrops = {};
};

// A list of levels, below the equipment sets and items that they drop. Cells are reused when Setup is called again.
class LevelListView final : public Component {
public:
	Ref<EquipmentSlotWarningTooltip> equipmentSlotWarningTooltip; // shown by the controller
	Signal<Ref<LevelCellView>> onLevelSelected;
	Signal<Ref<SetDropCell>> onSetDropSelected;
	// Raised every frame while the list of sets scrolls.
	Signal<> onSetScroll;

	void Setup(const LevelListData& data);
	// The button of the first level. Null if there is none.
	Ref<UiButton> GetLevelCellButton() const { return levelCells.empty() ? nullptr : levelCells.front()->button; }

	void List(Members& m) override;
	void OnCreated() override { equipmentSlotWarningTooltip->Hide(); }
	void OnUpdate() override;

private:
	Ref<Image> banner;
	Ref<Label> bannerLabel;
	Ref<Object> setDropsContainer;
	Ref<Object> itemDropsContainer;
	Ref<Object> levelListContainer;
	TemplateRef levelCellTemplate;
	TemplateRef setDropTemplate;
	TemplateRef itemCellTemplate;
	Ref<ScrollView> setsScrollRect;
	std::vector<Ref<LevelCellView>> levelCells;
	std::vector<Ref<SetDropCell>> setDropCells;
	std::vector<Ref<AdvancedImageCell>> itemCells;
};

} // namespace critters
