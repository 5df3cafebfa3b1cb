#pragma once

#include "game/requests/IClient.h"
#include "game/store/StoreSection.h"
#include "game/store/StoreSectionRotationResponse.h"

#include <string>

namespace critters {

// The backend of the store.
class IStoreClient : public IClient {
public:
	// The backend determines how the product is obtained: as a gift, a free claim, for an advertisement or for
	// currency.
	virtual Task<BaseResponse<>> BuyProduct(const std::string& productId, CancellationToken cancellation) = 0;
	// Pays for all products with gems, or buys none.
	virtual Task<BaseResponse<>> BuyManyProducts(
		const std::vector<std::string>& productIds, CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<>> UnlockSlot(
		StoreSection section, std::int32_t index, CancellationToken cancellation) = 0;
	// Draws new products for those that have expired. Answers NotFound when none has.
	virtual Task<StoreSectionRotationResponse> FetchStoreSectionRotation(
		StoreSection section, CancellationToken cancellation) = 0;
	// Draws new products for the whole section, for gems.
	virtual Task<StoreSectionRotationResponse> BuyShopRotationRefresh(
		StoreSection section, CancellationToken cancellation) = 0;
};

} // namespace critters
