#pragma once

#include "game/ui/cells/AdvancedImageCellData.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/wallet/AmountText.h"
#include "game/wallet/ItemType.h"

namespace critters {

// The cell of a wallet item among loot or rewards; its icon depends on the amount. Without an amount it only shows the
// kind of item.
inline AdvancedImageCellData LootCellData(ItemType item, std::optional<std::int64_t> amount, IconCacheProvider& icons) {
	return {.spriteProvider = icons.GetItemIcon(item, amount.value_or(1)),
		.bottomRightText = amount ? ToCurrencyString(*amount) : "",
		.frameColor = ToFrameColor(item),
		.innerColor = ToInnerFrameColor(item)};
}

} // namespace critters
