#include "game/data/ProductPriceType.h"

#include "base/Exception.h"
#include "base/Format.h"
#include "game/data/ItemType.h"
#include "game/data/RewardSource.h"

ItemType ToCurrencyType(ProductPriceType priceType) {
	switch (priceType) {
	case ProductPriceType::SoftCurrency: return ItemType::SoftCurrency;
	case ProductPriceType::HardCurrency: return ItemType::HardCurrency;
	default: throw ArgumentException(Format("Cannot convert {0} to ItemType", priceType));
	}
}

RewardSource ToRewardSource(ProductPriceType) { return RewardSource::Store; }
