#pragma once

#include "game/party/screens/IPartySelectionPopup.h"
#include "game/party/screens/management/PartyManagementPopupViewController.h"
#include "game/rules/UIButtonIcon.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

class IDungeonWriter;
class PartySelectPopupView;
class SetDropCell;
struct AdvancedImageCellData;
struct DungeonConfig;
struct DungeonLevelData;
struct SetDropCellData;
struct StageCellData;

// Selects the party and the stage for a dungeon run. It neither starts the run nor closes itself. The listener receives
// the party, and reads the stage from the dungeon's progress.
class PartySelectionPopupViewController final : public PartyManagementPopupViewController, public IPartySelectionPopup {
public:
	NAMED(PartySelectionPopupViewController);
	using PartyIds = std::vector<std::string>; // one per slot; an empty slot has an empty id

	struct ConfirmButton {
		LocalizedString text;
		UIButtonIcon costIcon{};
		Color costTextColor;
	};

	PartySelectionPopupViewController(std::shared_ptr<IPartyProvider> partyProvider, ConfirmButton confirmation,
		std::shared_ptr<DungeonConfig> dungeon, ViewControllerContext& context);

	IEventBinder<PartyIds>& onPartySelected() override { return partySelected; }
	// Raised when the player wants to collect the rewards of the last cleared stage without a fight.
	IEventBinder<PartyIds>& onSweepLastSelected() override { return sweepLastSelected; }
	// Null until the view has loaded.
	Ref<IClickable> GetBattleButton() const { return view ? view->confirmButtonClickable() : nullptr; }

	std::string viewAddress() const override { return "PartySelectPopupView"; }

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Set currenciesToPresent() const override;
	bool listenToPartyLocks() const override { return false; }
	bool listenToPartyChanges() const override { return false; }
	void OnCloseDenied() override;
	void OnConfirm() override { partySelected.Set(chosenIds()); }

	void SetupView();
	void SetupConfirmButton();
	void SweepLast();
	void OnStageSelected(std::int32_t stage);
	void OnSetDropCellPressed(const Ref<SetDropCell>& cell);

	std::vector<StageCellData> GetStageData();
	std::vector<AdvancedImageCellData> ItemDropsOf(std::int32_t stage);
	std::vector<SetDropCellData> SetDropsOf(std::int32_t stage);

	// Stages count from 0. Indices beyond the last stage are clamped to it.
	const DungeonLevelData& LevelOf(std::int32_t stage) const;
	std::int32_t stageCount() const;
	std::int32_t selectedStage() const;
	std::int32_t highestOpenStage() const;
	// -1 before the first victory.
	std::int32_t lastClearedStage() const;
	PartySelectPopupView& selectionView() const;

	IDungeonWriter& dungeonCache;
	const ConfirmButton confirmation;
	const std::shared_ptr<DungeonConfig> dungeon;
	BindableEvent<PartyIds> partySelected{true};
	BindableEvent<PartyIds> sweepLastSelected{true};
};

} // namespace critters
