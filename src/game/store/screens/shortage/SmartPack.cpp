/*
 * Turns an amount that is missing into a list of products to buy. The filter and the sort prepare
 * the greedy loop, which relies on both.
 */
#include "game/store/screens/shortage/SmartPack.h"

#include "game/rewards/RewardPack.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"

namespace critters {

std::int64_t AmountIn(const StoreProductInstanceV2& product, ItemType itemType) {
	for (const auto& reward : product.content()->list()) {
		if (reward->rewardType == RewardType::Item && reward->ParseAsItemType() == itemType)
			return reward->rewardAmount;
	}
	return 0;
}

SmartPack ChooseSmartPack(SmartPack products, ItemType itemType, std::int64_t requiredAmount, DateTime now) {
	const auto amountOf = [itemType](const auto& product) { return AmountIn(*product, itemType); };
	// Amounts below 1 must go, because such a product would never reduce what is missing and the
	// loop below would not end.
	std::erase_if(products, [&](const auto& product) {
		return product->priceType() != ProductPriceType::HardCurrency || !product->AvailableInStore(now) ||
			product->purchaseLimit() > 0 || amountOf(product) < 1;
	});
	if (products.empty()) throw Exception(Format("No gem products found for {0}", itemType));
	std::ranges::stable_sort(products, std::greater(), amountOf);

	SmartPack pack;
	std::int64_t missing = requiredAmount;
	for (const auto& product : products) {
		const std::int64_t amount = amountOf(product);
		const bool isSmallest = &product == &products.back();
		// With products of 100 and 30 and a required amount of 250, this takes 100 twice, then 30
		// twice, which gives 260.
		for (; missing >= (isSmallest ? 1 : amount); missing -= amount) pack.push_back(product);
	}
	return pack;
}

} // namespace critters
