#include "game/party/screens/selection/PartySelectPopupView.h"

#include "game/equipment/screens/cards/EquipmentSetTooltip.h"
#include "game/maps/screens/pickers/StageDropdownView.h"
#include "game/maps/screens/pickers/StageDropdownViewCell.h"
#include "game/ui/cells/AdvancedImageCell.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/Copies.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

UIButtonStyle StyleOf(bool leadsAnywhere) { return leadsAnywhere ? UIButtonStyle::Neutral : UIButtonStyle::Disabled; }

} // namespace

void PartySelectPopupView::List(Members& m) {
	PartyManagementPopupView::List(m);
	m("cellPrefab", cellPrefab)("setPrefab", setPrefab)("separatorPrefab", separatorPrefab)("cellParent", cellParent);
	m("nextStageButton", nextStageButton)("previousStageButton", previousStageButton)(
		"sweepLastButton", sweepLastButton);
	m("stageText", stageText)("titleText", titleText)("stageImage", stageImage);
	m("stageRankParent", stageRankParent)("stageRankText", stageRankText);
	m("stageDropdownView", stageDropdownView)("equipmentSetTooltip", equipmentSetTooltip);
}

void PartySelectPopupView::SetupStage(const StageData& data) {
	HideResetButton();
	Localizer::ApplyLocalization(titleText, data.title);
	stageText->SetText(StageDropdownViewCell::StageText(data.stageNumber));
	stageImage->SetProvider(data.stageSpriteProvider);
	previousStageButton->SetButtonStyle(StyleOf(!data.firstStage));
	nextStageButton->SetButtonStyle(StyleOf(!data.lastStage));
	stageRankParent->SetActive(!data.stageRank.empty() && !data.setDrops.empty());
	stageRankText->SetText(data.stageRank);
	ShowDrops(data);
}

void PartySelectPopupView::ShowDrops(const StageData& data) {
	cellParent->Clear();
	for (const auto& item : data.itemDrops)
		cellPrefab.Instantiate(cellParent.get()).Find<AdvancedImageCell>()->Setup(item);
	if (!data.itemDrops.empty() && !data.setDrops.empty()) AddCopy(*separatorPrefab, *cellParent);
	for (const auto& set : data.setDrops) {
		SetDropCell& cell = *setPrefab.Instantiate(cellParent.get()).Find<SetDropCell>();
		cell.Setup(set);
		cell.onPress().Bind(this, [this](const Ref<SetDropCell>& pressed) { dropSetSelected.Set(pressed); });
	}
}

void PartySelectPopupView::SetSweepLast(std::int32_t stageNumber, std::int64_t entryCost, ItemType entryFeeType) {
	sweepLastButton->SetButtonStyle(StyleOf(entryCost > 0));
	sweepLastButton->SetTextWithAmount(Localizer::Localize("sweep_last_stage_label", stageNumber),
		std::max<std::int64_t>(entryCost, 1), ToTextIcon(entryFeeType), ToTextColor(entryFeeType));
}

} // namespace critters
