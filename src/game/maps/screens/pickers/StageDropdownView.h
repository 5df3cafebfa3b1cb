#pragma once

#include "game/events/Signal.h"
#include "game/maps/screens/pickers/StageDropdownViewCell.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/scene/TemplateRef.h"
#include "velmora/engine/text/Label.h"

namespace critters {

// A dropdown that shows the selected stage of a dungeon. It closes when a row is selected. The rows are created when it
// is first opened.
class StageDropdownView final : public Component {
public:
	// Raised with the index of the row.
	Signal<std::int32_t> onStageSelected;

	void Setup(std::vector<StageCellData> cellData);
	void SwitchDropdownState();
	bool isOpen() const { return isDropdownOpen; }

	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override { dropdownMotion.Kill(); }

private:
	void FillRows();

	Ref<Label> stageText;
	Ref<UiButton> dropdownButton;
	TemplateRef cellTemplate;
	Ref<Object> cellParent;
	Ref<Object> dropdownParent;
	Ref<Object> dropdownArrow;
	Ref<UiButton> closeAreaButton;
	bool isDropdownOpen = false;
	std::vector<StageCellData> stages;
	std::vector<Ref<StageDropdownViewCell>> cells;
	Tween dropdownMotion;
};

} // namespace critters
