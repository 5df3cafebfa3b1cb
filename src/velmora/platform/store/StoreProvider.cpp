#include "velmora/platform/store/StoreProvider.h"

namespace velmora {

StoreProvider::CatalogRequest StoreProvider::RequestInitializationData() {
	return RequestStoreContent(
		PlatformNetworkingOptions{.exponentialBackoffMaxAttempts = INT32_MAX, .maxRetryIntervalInSeconds = 64});
}

StoreProvider::CatalogRequest StoreProvider::RequestStoreContent(std::optional<PlatformNetworkingOptions> options) {
	const auto content = co_await handler_->RequestStoreContent(options);
	if (!content) co_return std::unexpected(content.error());
	storeContent_ = std::make_shared<Catalog::StoreContent>(*content);
	analyticsSender_.StoreContentUpdated(*content);
	co_return storeContent_;
}

} // namespace velmora
