#include "velmora/platform/store/StoreProvider.h"

#include "velmora/engine/tasks/Waits.h"

namespace velmora {

StoreProvider::CatalogRequest StoreProvider::RequestInitializationData() {
	return RequestStoreContent(
		PlatformNetworkingOptions{.exponentialBackoffMaxAttempts = INT32_MAX, .maxRetryIntervalInSeconds = 64});
}

StoreProvider::CatalogRequest StoreProvider::RequestStoreContent(std::optional<PlatformNetworkingOptions> options) {
	int known = 0;
	StoreResult<Catalog::StoreContent> content;
	// The service may have answered before it knew of a purchase. Then the last piece would be delivered again.
	do {
		if (purchasesUnderway > 0) co_await WaitUntil([this] { return purchasesUnderway == 0; });
		known = purchases;
		content = co_await handler_->RequestStoreContent(options);
		if (!content) co_return std::unexpected(content.error());
	} while (known != purchases);
	storeContent_ = std::make_shared<Catalog::StoreContent>(*content);
	analyticsSender_.StoreContentUpdated(*content);
	co_return storeContent_;
}

Token StoreProvider::BeginPurchase() {
	++purchases;
	++purchasesUnderway;
	return MakeToken([weak = WeakFrom(this)] {
		if (const auto store = weak.lock()) --store->purchasesUnderway;
	});
}

} // namespace velmora
