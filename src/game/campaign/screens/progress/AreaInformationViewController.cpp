/*
 * Keeps the stage label in step with the game. A stage change rewrites the name, the difficulty
 * and the equipment card, while a battle setup decides whether the whole label is visible.
 */
#include "game/campaign/screens/progress/AreaInformationViewController.h"

#include "game/campaign/AreaData.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/AreasManager.h"
#include "game/campaign/DifficultyData.h"
#include "game/campaign/DifficultyManager.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/equipment/EquipmentSet.h"
#include "game/equipment/EquipmentType.h"
#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/ui/controllers/IconCacheProvider.h"

namespace critters {

AreaInformationViewController::AreaInformationViewController(ViewControllerContext& context)
	: ViewController(context) {}

Task<> AreaInformationViewController::OnLoadComplete(CancellationToken) {
	// Invoked at once as well, so the view shows the current stage before the first change.
	disposables.Add(
		playerCache.currentStageBinder().BindAndInvoke(this, &AreaInformationViewController::OnStageChanged));
	// The setup of a battle of another type makes the label visible again after a boss.
	disposables.Add(gameplayCache.onBattleSetupBinder().Bind(
		this, [this](BattleType battleType) { viewObject()->SetActive(battleType != BattleType::Boss); }));
	co_return;
}

void AreaInformationViewController::OnStageChanged(const AreaIndex& stage) {
	// Must come before UpdateDifficulty, as it hides the difficulty label.
	view->UpdateArea(areasManager.GetAreaData(stage).areaName, stage.level);
	// The difficulty is hidden as long as the player knows only the first one.
	view->UpdateDifficulty(
		difficultyManager.GetDifficulty(stage.difficulty).name, playerCache.highestAchievedStage().difficulty != 0);
	UpdateEquipmentInfo(stage);
}

// Each level drops items for one slot; the last level of an area drops items for all.
void AreaInformationViewController::UpdateEquipmentInfo(const AreaIndex& stage) {
	// The level plus one is used as the number of the enum value: level 0 gives the type with the
	// value 1, level 1 the one with the value 2. Reordering EquipmentType would therefore change
	// which slot is shown for a level.
	const auto type = stage.level == AreaIndex::LastLevel ? EquipmentType::Undefined
														  : static_cast<EquipmentType>(stage.level + 1);
	const EquipmentSet::SetEffect set = areasManager.GetAreaData(stage).gearType;
	const Color setColor = equipmentInfoManager.GetSetColor(set);
	view->equipmentCard->Setup(
		iconCacheProvider().GetEquipmentIcon(set, type), iconCacheProvider().GetSetIcon(set), setColor, setColor);
}

} // namespace critters
