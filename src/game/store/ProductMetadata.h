#pragma once

#include "base/Enum.h"

// What a product of the store's first form could say about itself. Today's products have fields for it.
ENUM(ProductMetadataKey, Undefined, AdsWatchLimit = 2, RefreshCode, CustomName, CustomDescription, CustomColorHex);

struct ProductMetadata {
	ProductMetadataKey key{};
	std::string value;

	std::uint64_t ToHashCode() const;
};
