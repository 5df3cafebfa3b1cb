#pragma once

#include "velmora/platform/core/Callback.h"
#include "velmora/platform/core/Error.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"
#include "velmora/platform/store/Catalog.h"
#include "velmora/platform/store/PurchaseParams.h"

#include <expected>

namespace velmora {

template<class T>
using StoreResult = std::expected<T, Error>;

// The REST client of the store service. The player is identified by the platform headers.
class StoreHandler : public Owned {
public:
	static constexpr char CustomPayloadKeyProductId[] = "__velmora_platform_productid";

	explicit StoreHandler(std::shared_ptr<IPlatformNetworkingInternal> networking);

	Task<StoreResult<Catalog::StoreContent>> RequestStoreContent(std::optional<PlatformNetworkingOptions> options = {});
	// Records a purchase with the service. Products with a source use the route for offers. `onRefusal` is called if
	// the service does not sell the product.
	Task<StoreResult<Catalog::Content>> BuyProduct(
		Catalog::Product product, PurchaseParams purchaseParams, Callback<> onRefusal = {});

private:
	std::shared_ptr<IPlatformNetworkingInternal> networking;
	std::string baseUrl;
};

} // namespace velmora
