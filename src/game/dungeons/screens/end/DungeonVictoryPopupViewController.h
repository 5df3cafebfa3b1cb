#pragma once

#include "game/data/Economy.h"
#include "game/dungeons/DungeonLevelId.h"
#include "game/dungeons/screens/end/BaseDungeonEndViewController.h"
#include "game/dungeons/screens/end/DungeonVictoryPopupView.h"
#include "game/equipment/EquipmentBalanceManager.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/equipment/EquipmentService.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/features/IUIStateReader.h"
#include "game/rewards/RewardPack.h"
#include "game/shell/GameModeFactory.h"
#include "game/tutorials/ITutorialReader.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// Shows the rewards of a run that is won or swept, which have been applied already. The player can inspect, upgrade and
// sell new equipment, and play the level again.
class DungeonVictoryPopupViewController final : public BaseDungeonEndViewController<DungeonVictoryPopupView> {
public:
	NAMED(DungeonVictoryPopupViewController);
	DungeonVictoryPopupViewController(RewardPack::Rewards rewards, ViewControllerContext& context)
		: BaseDungeonEndViewController(context), rewards(std::move(rewards)) {}

private:
	using Equipment = std::shared_ptr<EquipmentHandler>;

	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void SetupButtons();
	void SetupTooltip();
	void PresentRewards();
	std::vector<Equipment> EquipmentLoot();
	void RetryDungeon(const DungeonLevelId& level);

	void OnEquipmentCardClicked(const Ref<EquipmentCard>& card);
	void PresentTooltip();
	void DeselectEquipmentCard();
	void TriggerEquipmentUpgrade(const Equipment& equipment);
	void SellEquipment(const Equipment& equipment);

	GameModeFactory& gameModeFactory = Inject();
	const Economy& economy = Inject();
	IEquipmentsReader& equipmentCache = Inject();
	const EquipmentInfoManager& equipmentInfoManager = Inject();
	const EquipmentBalanceManager& equipmentBalanceManager = Inject();
	EquipmentService& equipmentService = Inject();
	IUIStateReader& uiStateCache = Inject();
	ITutorialReader& tutorialCache = Inject();
	const RewardPack::Rewards rewards;
	Ref<EquipmentCard> selectedEquipmentCard;
};

} // namespace critters
