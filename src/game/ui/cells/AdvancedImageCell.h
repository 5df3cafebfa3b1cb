#pragma once

#include "game/ui/cells/AdvancedImageCellData.h"
#include "game/ui/cells/CellContracts.h"
#include "game/ui/cells/SimpleImageCell.h"
#include "game/ui/widgets/LongPressEventTrigger.h"
#include "velmora/engine/text/Label.h"

namespace critters {

// The tile of every list of rewards, loot and offers: an image cell with texts in its corners, stars for a rank, and
// marks for what is locked or collected. It can be tapped.
class AdvancedImageCell : public SimpleImageCell,
						  public IDataSetup<AdvancedImageCellData>,
						  public IPressHandler<AdvancedImageCell> {
public:
	using SimpleImageCell::Setup;
	void Setup(const AdvancedImageCellData& data) override;

	// An empty text hides its label.
	void SetBottomLeftText(std::string_view text);
	void SetBottomRightText(std::string_view text);
	void SetStarsText(std::string_view text);
	void SetRank(std::optional<std::int32_t> rank);
	// An item is locked or collected, never both: that is logged as an error and changes nothing.
	void SetCollectable(bool isLocked, bool isCollected);

	IEventBinder<Ref<AdvancedImageCell>>& onPress() override { return pressed; }
	void RemovePressListeners() { pressed.Dispose(); }
	// Handles a tap. A cell without listeners plays no sound.
	void Click();
	// Raises the press event without the sound.
	void TestPress() { pressed.Set(this); }

	std::string_view GetCellTypeIdentifier() const override { return "advanced_image_cell"; }
	void OnCreated() override;
	void List(Members& m) override;

private:
	Ref<LongPressEventTrigger> pressEventTrigger;
	Ref<Object> bottomRightLabelContainer;
	Ref<Label> bottomRightLabel;
	Ref<Object> bottomLeftLabelContainer;
	Ref<Label> bottomLeftLabel;
	Ref<Label> starsLabel;
	Ref<Object> rankContainer;
	std::vector<Ref<Image>> rankStars;
	Ref<Object> checkContainer;
	Ref<Object> lockContainer;
	BindableEvent<Ref<AdvancedImageCell>> pressed{true};
};

// A cell of the training screen, with a check mark while its consumable is selected.
class ConsumableCell : public AdvancedImageCell {
public:
	void SetChecked(bool isChecked) { checkmark->SetActive(isChecked); }
	void List(Members& m) override;

private:
	Ref<Object> checkmark;
};

} // namespace critters
