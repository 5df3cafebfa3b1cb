#pragma once

#include "game/maps/screens/levels/SetDropCell.h"
#include "game/party/screens/management/PartyManagementPopupView.h"
#include "game/ui/cells/AdvancedImageCellData.h"
#include "game/wallet/ItemType.h"

namespace critters {

class AsyncImage;
class EquipmentSetTooltip;
class StageDropdownView;

// Party management for a dungeon, with the selected stage and its drops.
class PartySelectPopupView final : public PartyManagementPopupView {
public:
	struct StageData {
		std::string title;            // a text key
		std::int32_t stageNumber = 0; // from 0
		std::string stageRank;        // the ranks of the equipment that drops
		bool firstStage = false;
		bool lastStage = false; // the last stage that is unlocked
		std::shared_ptr<IAsyncSpriteProvider> stageSpriteProvider;
		std::vector<AdvancedImageCellData> itemDrops;
		std::vector<SetDropCellData> setDrops;
	};

	Ref<StageDropdownView> stageDropdownView;
	Ref<EquipmentSetTooltip> equipmentSetTooltip;

	IEventBinder<>& onNextStagePressed() { return nextStageButton->clicked(); }
	IEventBinder<>& onPreviousStagePressed() { return previousStageButton->clicked(); }
	IEventBinder<>& onSweepLastPressed() { return sweepLastButton->clicked(); }
	IEventBinder<Ref<SetDropCell>>& onDropSetSelected() { return dropSetSelected; }

	void SetupStage(const StageData& data);
	// Stages are counted from 1. A cost of 0 means that there is no stage to sweep yet.
	void SetSweepLast(std::int32_t stageNumber, std::int64_t entryCost, ItemType entryFeeType);

	void List(Members& m) override;

private:
	void ShowDrops(const StageData& data);

	TemplateRef cellPrefab;
	TemplateRef setPrefab;
	Ref<Object> separatorPrefab; // an inactive sample
	Ref<UiButton> nextStageButton;
	Ref<UiButton> previousStageButton;
	Ref<UiButton> sweepLastButton;
	Ref<Label> stageText;
	Ref<Label> titleText;
	Ref<AsyncImage> stageImage;
	Ref<Object> stageRankParent;
	Ref<Label> stageRankText;
	Ref<Object> cellParent;
	BindableEvent<Ref<SetDropCell>> dropSetSelected{true};
};

} // namespace critters
