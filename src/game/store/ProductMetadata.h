#pragma once

#include "velmora/base/Enum.h"

namespace critters {

// The metadata of the first store version's products. Current products have fields for these.
ENUM(ProductMetadataKey, Undefined, AdsWatchLimit = 2, RefreshCode, CustomName, CustomDescription, CustomColorHex);

struct ProductMetadata {
	ProductMetadataKey key{};
	std::string value;

	std::uint64_t ToHashCode() const;
};

} // namespace critters
