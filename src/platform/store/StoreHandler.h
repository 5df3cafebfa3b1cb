#pragma once

#include "platform/core/Error.h"
#include "platform/core/networking/IPlatformNetworkingInternal.h"
#include "platform/store/Catalog.h"
#include "platform/store/PurchaseParams.h"

#include <expected>

namespace Velmora {

template<class T>
using StoreResult = std::expected<T, Error>;

// The REST client of the store service. The platform's headers say who the player is.
class StoreHandler : public Owned {
public:
	static constexpr char CustomPayloadKeyProductId[] = "__velmora_platform_productid";

	explicit StoreHandler(std::shared_ptr<IPlatformNetworkingInternal> networking);

	Task<StoreResult<Catalog::StoreContent>> RequestStoreContent(std::optional<PlatformNetworkingOptions> options = {});
	// Tells the service of a purchase: by the offers' route when the product has a source.
	Task<StoreResult<Catalog::Content>> BuyProduct(Catalog::Product product, PurchaseParams purchaseParams);

private:
	std::shared_ptr<IPlatformNetworkingInternal> networking;
	std::string baseUrl;
};

} // namespace Velmora
