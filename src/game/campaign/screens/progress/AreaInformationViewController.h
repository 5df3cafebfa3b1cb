#pragma once

#include "game/campaign/screens/progress/AreaInformationView.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class AreasManager;
class DifficultyManager;
class EquipmentInfoManager;
class IGameplayReader;
class IPlayerCacheReader;
struct AreaIndex;

// Shows the current stage and the equipment that it drops. Hidden while a boss's health bar is shown.
class AreaInformationViewController final : public ViewController<AreaInformationView> {
public:
	explicit AreaInformationViewController(ViewControllerContext& context);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnStageChanged(const AreaIndex& stage);
	void UpdateEquipmentInfo(const AreaIndex& stage);

	IGameplayReader& gameplayCache = Inject();
	IPlayerCacheReader& playerCache = Inject();
	const EquipmentInfoManager& equipmentInfoManager = Inject();
	const AreasManager& areasManager = Inject();
	const DifficultyManager& difficultyManager = Inject();
};

} // namespace critters
