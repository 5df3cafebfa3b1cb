/*
 * Defines a row of the level list together with the data it displays. Setup takes a copy of the
 * data, a click on the button raises the press event with the row as its argument, and the
 * listener gets back to the data through the row. The same row can be set up again with other
 * data.
 */
#pragma once

#include "game/rules/UIButtonIcon.h"
#include "game/ui/cells/AdvancedImageCell.h"
#include "game/ui/cells/AdvancedImageCellData.h"
#include "game/ui/cells/CellContracts.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/records/Members.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/LocalizedString.h"

namespace critters {

// The display data of a LevelCellView.
struct LevelCellData {
	// Not displayed by the row. It travels with the data for whoever handles the press.
	std::int32_t levelIndex = 0;
	AdvancedImageCellData mainSubImageCellData = {};
	AdvancedImageCellData secondSubImageCellData = {};
	std::string levelName = {};
	// Empty hides the time's container.
	std::optional<TimeSpan> levelCompletionTime = {};
	// Dims the row, shows the lock icon and hides the button.
	bool isLocked = false;
	LocalizedString buttonLocalization = {};
	UIButtonIcon buttonIcon{}; // None shows only the text
	// Ignored, like the colour below, when buttonIcon is None.
	std::int64_t buttonIconValue = 0;
	Color buttonIconTextColor = {};
};

// A row in a list of levels: two images, the name, the best time and a start button.
class LevelCellView final : public Component, public IDataSetup<LevelCellData>, public IPressHandler<LevelCellView> {
public:
	Ref<UiButton> button;

	void Setup(const LevelCellData& cellData) override;
	// Call after Setup, which sets the button's visibility again from isLocked.
	void HideButton() { button->SetActive(false); }
	// The reference stays bound to this row, so its content changes with the next Setup.
	const LevelCellData& data() const { return data_; }
	IEventBinder<Ref<LevelCellView>>& onPress() override { return pressed; }

	void List(Members& m) override;
	void OnCreated() override;

private:
	Ref<Group> canvasGroup;
	Ref<AdvancedImageCell> mainCell;
	Ref<AdvancedImageCell> secondaryCell;
	Ref<Label> levelNameLabel;
	Ref<Label> levelCompletionTimeLabel;
	Ref<Object> levelCompletionTimeContainer;
	Ref<Object> lockIcon;
	LevelCellData data_;
	BindableEvent<Ref<LevelCellView>> pressed{true};
};

} // namespace critters
