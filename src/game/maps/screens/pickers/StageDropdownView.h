#pragma once

#include "base/records/Members.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "engine/scene/TemplateRef.h"
#include "engine/text/Label.h"
#include "game/events/Signal.h"
#include "game/maps/screens/pickers/StageDropdownViewCell.h"
#include "game/ui/widgets/UiButton.h"

// Names the chosen stage of a dungeon and folds out into the list of all. Choosing a row folds it up again.
class StageDropdownView final : public Component {
public:
	// With the row's position.
	Signal<std::int32_t> onStageSelected;

	void Setup(const std::vector<StageCellData>& cellData);
	void SwitchDropdownState();

	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override { dropdownMotion.Kill(); }

private:
	Ref<Label> stageText;
	Ref<UiButton> dropdownButton;
	TemplateRef cellTemplate;
	Ref<Object> cellParent;
	Ref<Object> dropdownParent;
	Ref<Object> dropdownArrow;
	Ref<UiButton> closeAreaButton;
	bool isDropdownOpen = false;
	std::vector<Ref<StageDropdownViewCell>> cells;
	Tween dropdownMotion;
};
