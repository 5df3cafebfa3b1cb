#pragma once

#include "game/requests/BaseResponse.h"
#include "game/wallet/ItemType.h"

#include <memory>
#include <vector>

namespace critters {

class StoreProductInstanceV2;

// The new products of a rotating section.
struct StoreSectionRotationResponse : BaseResponse<> {
	std::vector<std::shared_ptr<StoreProductInstanceV2>> generatedProducts;
	std::pair<ItemType, std::int64_t> delta; // the price that was paid
};

} // namespace critters
