#pragma once

#include "game/equipment/screens/cards/EquipmentDetailsPopupView.h"
#include "game/rules/RewardSource.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

class Reward;

// Shows the details of an existing item, which it does not own, or of the item that a reward contains.
class EquipmentDetailsPopupViewController final : public AnimatedPopupViewController<EquipmentDetailsPopupView> {
public:
	NAMED(EquipmentDetailsPopupViewController);
	EquipmentDetailsPopupViewController(std::shared_ptr<EquipmentHandler> equipment, ViewControllerContext& context)
		: AnimatedPopupViewController(context), equipment(std::move(equipment)) {}

	static std::shared_ptr<EquipmentDetailsPopupViewController> ForReward(
		ViewControllerFactory& factory, const Reward& reward, RewardSource source);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;

	std::shared_ptr<EquipmentHandler> equipment;
};

} // namespace critters
