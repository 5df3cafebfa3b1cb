#pragma once

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/dungeons/DungeonService.h"
#include "game/dungeons/IDungeonReader.h"
#include "game/dungeons/screens/run/DungeonGameplayLootView.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/features/IUIStateReader.h"
#include "game/rewards/RewardPack.h"
#include "game/ui/controllers/ViewController.h"
#include "game/ui/popups/IPopup.h"
#include "game/wallet/ItemType.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// Adds the rewards of each defeated wave to the loot bar, and asks for confirmation when the player leaves the run.
// Nothing is paid out here; that happens when the victory is claimed.
class DungeonGameplayLootViewController final : public ViewController<DungeonGameplayLootView> {
public:
	explicit DungeonGameplayLootViewController(ViewControllerContext& context) : ViewController(context) {}

	std::string viewAddress() const override { return "ReducedDungeonGameplayLootView"; }

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnDispose() override;
	void OnRestart();
	void OnVictory(BattleType battle);
	void OnDefeat(BattleType battle);
	void AddRewards(const RewardPack& pack);
	void CanLeaveDungeonStateChanged(bool canLeave);
	void ShowLeaveOption();
	bool isRunning() const { return !isDecided && !dungeonCache.dungeonFinished(); }

	IDungeonReader& dungeonCache = Inject();
	IGameplayReader& gameplayReader = Inject();
	DungeonService& dungeonService = Inject();
	const EquipmentInfoManager& equipmentInfoManager = Inject();
	IUIStateReader& uiState = Inject();
	std::size_t waveIndex = 0;
	std::map<ItemType, std::int64_t> itemAmounts;
	std::weak_ptr<IPopup> optionsPopup;
	bool isDecided = false;
};

} // namespace critters
