#pragma once

#include "game/maps/screens/levels/SetDropCell.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/scene/TemplateRef.h"
#include "velmora/engine/text/Label.h"

namespace critters {

// The display data of a StageDropdownViewCell.
struct StageCellData {
	std::int32_t stageNumber = 0; // starts at 0, but is shown starting at 1
	bool isCompleted = false;
	bool isSelected = false;
	bool isLocked = false;
	std::string equipmentRankRange = {};
	std::vector<SetDropCellData> setDrops = {};
};

// A row for one stage: its number, its state, and the equipment sets that it can drop.
class StageDropdownViewCell final : public Component {
public:
	// Returns "Stage 3" for the index 2.
	static std::string StageText(std::int32_t index);

	void Setup(const StageCellData& data);
	IEventBinder<>& onCellPressed() { return button->clicked(); }

	void List(Members& m) override;

private:
	void ShowState(const StageCellData& data);

	Ref<UiButton> button;
	Ref<Label> stageText;
	Ref<Label> stageTextWhenLocked;
	Ref<Object> selectedLayout;
	Ref<Object> completedLayout;
	Ref<Object> lockedLayout;
	TemplateRef setDropTemplate;
	Ref<Object> setDropParent;
	Ref<Label> equipmentRankRange;
	Ref<Object> equipmentsLayout;
	Ref<Image> bgImage;
	Color bgLockedColor;
	Color bgSelectedColor;
	Color bgCompletedColor;
	std::vector<Ref<SetDropCell>> setDropCells;
};

} // namespace critters
