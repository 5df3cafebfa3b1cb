/*
 * Maps a price type to the item that pays it and to a reward source.
 */
#include "game/store/ProductPriceType.h"

#include "game/rules/RewardSource.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"

namespace critters {

ItemType ToCurrencyType(ProductPriceType priceType) {
	switch (priceType) {
	case ProductPriceType::SoftCurrency: return ItemType::SoftCurrency;
	case ProductPriceType::HardCurrency: return ItemType::HardCurrency;
	// None ends here too, so gifts and free claims must be handled before asking for a currency.
	default: throw ArgumentException(Format("Cannot convert {0} to ItemType", priceType));
	}
}

RewardSource ToRewardSource(ProductPriceType) { return RewardSource::Store; }

} // namespace critters
