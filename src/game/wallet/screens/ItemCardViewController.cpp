/*
 * Shows a wallet item in an image cell and opens its details when pressed. Setup stores the type
 * and amount that the press handler reads at the time of the press, so a later Setup needs no new
 * binding.
 */
#include "game/wallet/screens/ItemCardViewController.h"

#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/wallet/AmountText.h"

namespace critters {

void ItemCardViewController::Setup(ItemType newItemType, std::int64_t newAmount, bool enableInteractions) {
	itemType = newItemType;
	amount = newAmount;
	AdvancedImageCellData data = ItemCellData(itemType, amount, iconCacheProvider());
	data.enableInteraction = enableInteractions;
	view->Setup(data);
}

void ItemCardViewController::PresentDetailsOnPress() {
	disposables.Add(view->onPress().Bind(
		this, [this](const Ref<AdvancedImageCell>&) { popupFactory.CreateItemDetails(itemType, amount); }));
}

AdvancedImageCellData ItemCellData(ItemType itemType, std::int64_t amount, IconCacheProvider& icons) {
	const std::int32_t rank = GetRank(itemType);
	// Ranks are shown counting from 1, so rank 0 appears as 1; a negative rank shows none.
	return {.spriteProvider = icons.GetItemIcon(itemType),
		.bottomRightText = ToCurrencyString(amount),
		.frameColor = ToFrameColor(itemType),
		.innerColor = ToInnerFrameColor(itemType),
		.rank = rank >= 0 ? std::optional(rank + 1) : std::nullopt};
}

} // namespace critters
