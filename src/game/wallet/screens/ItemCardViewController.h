#pragma once

#include "game/ui/cells/AdvancedImageCell.h"
#include "game/ui/controllers/ViewController.h"
#include "game/wallet/ItemType.h"

namespace critters {

// The card of an amount of coins, consumables or any other wallet item. Load the view before calling anything else.
class ItemCardViewController final : public ViewController<AdvancedImageCell> {
public:
	explicit ItemCardViewController(ViewControllerContext& context) : ViewController(context) {}

	void Setup(ItemType itemType, std::int64_t amount, bool enableInteractions);
	void HideFrame() { view->HideFrame(); }
	void PresentDetailsOnPress();

private:
	ItemType itemType{};
	std::int64_t amount = 0;
};

// The data with which an image cell shows a wallet item. The icon does not depend on the amount.
AdvancedImageCellData ItemCellData(ItemType itemType, std::int64_t amount, IconCacheProvider& icons);

} // namespace critters
