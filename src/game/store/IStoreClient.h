#pragma once

#include "game/requests/IClient.h"
#include "game/store/StoreSection.h"
#include "game/store/StoreSectionRotationResponse.h"

#include <string>

// The backend of the store.
class IStoreClient : public IClient {
public:
	// As a gift, a free claim, for an advertisement or for currency: the backend finds out which.
	virtual Task<BaseResponse<>> BuyProduct(const std::string& productId, CancellationToken cancellation) = 0;
	// For gems, all or none.
	virtual Task<BaseResponse<>> BuyManyProducts(
		const std::vector<std::string>& productIds, CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<>> UnlockSlot(
		StoreSection section, std::int32_t index, CancellationToken cancellation) = 0;
	// Draws the products whose time is up. Answers NotFound when there is none.
	virtual Task<StoreSectionRotationResponse> FetchStoreSectionRotation(
		StoreSection section, CancellationToken cancellation) = 0;
	// Draws all products of the section anew, for gems.
	virtual Task<StoreSectionRotationResponse> BuyShopRotationRefresh(
		StoreSection section, CancellationToken cancellation) = 0;
};
