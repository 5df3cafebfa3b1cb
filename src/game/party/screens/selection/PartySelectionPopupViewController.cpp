#include "game/party/screens/selection/PartySelectionPopupViewController.h"

#include "game/dungeons/DungeonConfig.h"
#include "game/dungeons/DungeonProgress.h"
#include "game/dungeons/IDungeonWriter.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/equipment/screens/cards/EquipmentSetTooltip.h"
#include "game/equipment/screens/details/EquipmentTexts.h"
#include "game/maps/screens/pickers/StageDropdownView.h"
#include "game/party/screens/selection/PartySelectPopupView.h"
#include "game/tutorials/ITutorialReader.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/wallet/AmountText.h"
#include "velmora/base/text/Format.h"

#include <algorithm>
#include <map>

namespace critters {

namespace {

constexpr std::int32_t MaxSetPieces = 10;

constexpr ItemType ShownRewards[]{ItemType::SoftCurrency, ItemType::Xp, ItemType::TamingCharm, ItemType::DungeonTicket1,
	ItemType::DungeonTicket2, ItemType::DungeonTicket3};

std::string RankRangeOf(const DungeonLevelData& level) {
	const auto [lowest, highest] = level.GetMinMaxRanks();
	return Format("{0}-{1}", lowest + 1, highest + 1);
}

// The most that the waves of a stage can drop.
std::map<ItemType, std::int64_t> RewardTotals(const DungeonDifficultyData& difficulty, std::int32_t stage) {
	std::map<ItemType, std::int64_t> totals;
	for (std::int32_t index = 0; index < difficulty.GetWaveCount(); ++index) {
		const DungeonWave wave = difficulty.GetWave(index, stage);
		totals[ItemType::SoftCurrency] += wave.coins;
		totals[ItemType::Xp] += wave.xp;
		for (const RewardSpec& reward : wave.rewards) {
			if (reward.rewardType == RewardType::Item) totals[reward.itemType] += reward.amount;
		}
	}
	return totals;
}

} // namespace

PartySelectionPopupViewController::PartySelectionPopupViewController(std::shared_ptr<IPartyProvider> partyProvider,
	ConfirmButton confirmation, std::shared_ptr<DungeonConfig> dungeon, ViewControllerContext& context)
	: PartyManagementPopupViewController(std::move(partyProvider), context),
	  dungeonCache(Inject()),
	  confirmation(std::move(confirmation)),
	  dungeon(std::move(dungeon)) {
	SetCanClose(false);
}

PopupCurrencies::Set PartySelectionPopupViewController::currenciesToPresent() const {
	return {ItemType::HardCurrency, dungeon->entryFeeType};
}

Task<> PartySelectionPopupViewController::OnLoadComplete(CancellationToken cancellation) {
	using Self = PartySelectionPopupViewController;
	co_await PartyManagementPopupViewController::OnLoadComplete(cancellation);
	PartySelectPopupView& stageView = selectionView();
	disposables.Add({dungeonCache.dungeonProgressChangedBinder().BindAndInvoke(this, &Self::SetupView),
		stageView.onSweepLastPressed().Bind(this, &Self::SweepLast),
		stageView.stageDropdownView->onStageSelected.Bind(this, &Self::OnStageSelected),
		stageView.onPreviousStagePressed().Bind(this, [this] { OnStageSelected(selectedStage() - 1); }),
		stageView.onNextStagePressed().Bind(this, [this] { OnStageSelected(selectedStage() + 1); }),
		stageView.onDropSetSelected().Bind(this, &Self::OnSetDropCellPressed)});
}

// The back key closes the open list of stages first.
void PartySelectionPopupViewController::OnCloseDenied() {
	StageDropdownView& stages = *selectionView().stageDropdownView;
	stages.isOpen() ? stages.SwitchDropdownState() : Close();
}

void PartySelectionPopupViewController::SetupView() {
	PartySelectPopupView& stageView = selectionView();
	const std::int32_t stage = selectedStage();
	stageView.equipmentSetTooltip->Hide();
	stageView.stageDropdownView->Setup(GetStageData());
	stageView.SetupStage({.title = dungeon->name,
		.stageNumber = stage,
		.stageRank = RankRangeOf(LevelOf(stage)),
		.firstStage = stage == 0,
		.lastStage = stage == highestOpenStage(),
		.stageSpriteProvider = iconCacheProvider().GetIcon(dungeon->cardBackgroundAddress),
		.itemDrops = ItemDropsOf(stage),
		.setDrops = SetDropsOf(stage)});
	SetupConfirmButton();
	// A sweep always has a cost, so 0 can stand for "none". The first stage is then the one that could be swept next.
	const std::int32_t swept = lastClearedStage();
	stageView.SetSweepLast(std::max(swept, 0) + 1, swept < 0 ? 0 : LevelOf(swept).entryCost, dungeon->entryFeeType);
}

void PartySelectionPopupViewController::SetupConfirmButton() {
	const bool isFree = !resolver.Reference<ITutorialReader>().freeDungeonPlayed();
	const std::int32_t cost = isFree ? 0 : LevelOf(selectedStage()).entryCost;
	if (cost < 1) return view->confirmButton->SetText(confirmation.text);
	view->confirmButton->SetTextWithAmount(confirmation.text, cost, confirmation.costIcon, confirmation.costTextColor);
}

void PartySelectionPopupViewController::SweepLast() {
	if (lastClearedStage() >= 0) sweepLastSelected.Set(chosenIds());
}

void PartySelectionPopupViewController::OnStageSelected(std::int32_t stage) {
	if (stage == selectedStage() || stage < 0 || stage > highestOpenStage()) return;
	dungeonCache.SetSelectedLevel(dungeon->id, stage);
	SetupView();
}

void PartySelectionPopupViewController::OnSetDropCellPressed(const Ref<SetDropCell>& cell) {
	const EquipmentSet* set = resolver.Reference<EquipmentInfoManager>().GetSetByEffect(cell->data().setEffect);
	if (!set) return;
	const Vector3 position = cell->object().transform().worldPosition();
	selectionView().equipmentSetTooltip->Setup(Localizer::Localize(ToLocalizationNameKey(set->setEffect)),
		EquipmentTexts::SetBonus(*set), {position.x, position.y});
}

std::vector<StageCellData> PartySelectionPopupViewController::GetStageData() {
	std::vector<StageCellData> rows;
	for (std::int32_t stage = 0; stage < stageCount(); ++stage) {
		rows.push_back({.stageNumber = stage,
			.isCompleted = stage < highestOpenStage(),
			.isSelected = stage == selectedStage(),
			.isLocked = stage > highestOpenStage(),
			.equipmentRankRange = RankRangeOf(LevelOf(stage)),
			.setDrops = SetDropsOf(stage)});
	}
	return rows;
}

std::vector<AdvancedImageCellData> PartySelectionPopupViewController::ItemDropsOf(std::int32_t stage) {
	auto totals = RewardTotals(dungeon->difficulties[0], stage);
	std::vector<AdvancedImageCellData> cells;
	for (const ItemType type : ShownRewards) {
		if (totals[type] <= 0) continue;
		// The other items drop by chance, so no amount is shown.
		const bool isCertain = type == ItemType::SoftCurrency || type == ItemType::Xp;
		cells.push_back({.spriteProvider = iconCacheProvider().GetItemIcon(type),
			.bottomRightText = isCertain ? ToCurrencyString(totals[type]) : "",
			.frameColor = ToFrameColor(type),
			.innerColor = ToInnerFrameColor(type)});
	}
	return cells;
}

std::vector<SetDropCellData> PartySelectionPopupViewController::SetDropsOf(std::int32_t stage) {
	std::vector<SetDropCellData> cells;
	for (const EquipmentSetWeight& entry : LevelOf(stage).equipmentSetWeights) {
		cells.push_back({.setEffect = entry.set,
			.setEffectIcon = iconCacheProvider().GetSetIcon(entry.set),
			.setEffectColor = resolver.Reference<EquipmentInfoManager>().GetSetColor(entry.set),
			.maxSetPieces = MaxSetPieces});
	}
	return cells;
}

const DungeonLevelData& PartySelectionPopupViewController::LevelOf(std::int32_t stage) const {
	return dungeon->difficulties[0].levels[static_cast<std::size_t>(stage)];
}

std::int32_t PartySelectionPopupViewController::stageCount() const {
	return static_cast<std::int32_t>(dungeon->difficulties[0].levels.size());
}

std::int32_t PartySelectionPopupViewController::selectedStage() const {
	const auto progress = dungeonCache.GetDungeonProgress(dungeon->id);
	return progress ? dungeon->difficulties[0].NearestLevel(progress->selectedLevel) : 0;
}

std::int32_t PartySelectionPopupViewController::highestOpenStage() const {
	return std::min(lastClearedStage() + 1, stageCount() - 1);
}

std::int32_t PartySelectionPopupViewController::lastClearedStage() const {
	const auto progress = dungeonCache.GetDungeonProgress(dungeon->id);
	return progress ? dungeon->difficulties[0].NearestLevel(progress->lastClearedLevel()) : -1;
}

PartySelectPopupView& PartySelectionPopupViewController::selectionView() const {
	return static_cast<PartySelectPopupView&>(*view);
}

} // namespace critters
