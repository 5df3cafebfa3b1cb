/*
 * Declares the popup's controller, which takes an item type and an amount, either directly or from
 * a reward through ForReward.
 */
#pragma once

#include "game/rules/RewardSource.h"
#include "game/ui/popups/AnimatedPopupViewController.h"
#include "game/wallet/ItemType.h"
#include "game/wallet/screens/ItemDetailsPopupView.h"

namespace critters {

class Reward;

// Explains a wallet item that the player owns or that a reward contains.
class ItemDetailsPopupViewController final : public AnimatedPopupViewController<ItemDetailsPopupView> {
public:
	NAMED(ItemDetailsPopupViewController);
	// ForReward passes the first two arguments through the factory in this order.
	ItemDetailsPopupViewController(ItemType itemType, std::int64_t amount, ViewControllerContext& context)
		: AnimatedPopupViewController(context), itemType(itemType), amount(amount) {}

	static std::shared_ptr<ItemDetailsPopupViewController> ForReward(
		ViewControllerFactory& factory, const Reward& reward, RewardSource source);

private:
	// The view is first used here, not in the constructor.
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	LocalizedString Description() const;

	// Fixed for the popup's lifetime; another item needs another controller.
	const ItemType itemType;
	const std::int64_t amount;
};

} // namespace critters
