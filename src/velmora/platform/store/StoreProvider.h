#pragma once

#include "velmora/platform/store/StoreAnalyticsSender.h"
#include "velmora/platform/store/StoreHandler.h"

namespace velmora {

// Fetches the catalogue and caches it in memory. A failed request leaves the cache unchanged.
class StoreProvider : public Owned {
public:
	using CatalogRequest = Task<StoreResult<std::shared_ptr<const Catalog::StoreContent>>>;

	StoreProvider(std::shared_ptr<StoreHandler> handler, StoreAnalyticsSender analyticsSender)
		: handler_(std::move(handler)), analyticsSender_(std::move(analyticsSender)) {}

	// Retries with exponential backoff unless the error is permanent.
	CatalogRequest RequestInitializationData();
	CatalogRequest RequestStoreContent(std::optional<PlatformNetworkingOptions> options = {});

	const std::shared_ptr<Catalog::StoreContent>& storeContent() const { return storeContent_; }
	StoreHandler& handler() const { return *handler_; }
	const StoreAnalyticsSender& analyticsSender() const { return analyticsSender_; }

private:
	std::shared_ptr<StoreHandler> handler_;
	StoreAnalyticsSender analyticsSender_;
	std::shared_ptr<Catalog::StoreContent> storeContent_ = std::make_shared<Catalog::StoreContent>();
};

} // namespace velmora
