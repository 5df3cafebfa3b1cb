#include "velmora/platform/store/Store.h"

#include "velmora/platform/economy/Outcome.h"
#include "velmora/platform/store/NullAdapters.h"

namespace velmora {

void Store::Initialize(const StoreOptions& storeOptions) {
	if (isInitialized_ || initializing)
		return logger->LogError("Ignoring request to initialize Store because it was already requested before");
	attemptPurchase = Make<AttemptPurchaseProvider>(storeProvider, WithNullAdapters(storeOptions, logger), logger);
	MakeStoreInitializationRequests(storeOptions).Forget();
}

Task<> Store::MakeStoreInitializationRequests(StoreOptions storeOptions) {
	initializing = true;
	const auto content = co_await storeProvider->RequestInitializationData();
	initializing = false;
	isInitialized_ = content.has_value();
	if (isInitialized_) {
		logger->LogInfo("Store service was successfully initialized");
		if (storeOptions.storeInitialized) storeOptions.storeInitialized(SharedFrom(this), std::nullopt);
		co_return;
	}
	logger->LogError("Failed to initialize the Store service because the Store content could not be fetched: {0}", {},
		{content.error().ToText()});
	if (storeOptions.storeInitialized) storeOptions.storeInitialized(nullptr, content.error());
}

void Store::Dispose() {
	if (attemptPurchase) attemptPurchase->Close();
}

bool Store::AssertInitialized() const {
	if (isInitialized_) return true;
	logger->LogError(initializing ? "You're trying to access a Store feature but the Store is initializing"
								  : "You're trying to access a Store feature but the Store is not initialized yet.");
	return false;
}

void Store::RequestStoreContent(
	Callback<std::shared_ptr<const Catalog::StoreContent>> success, Callback<Error> failure) {
	if (!AssertInitialized()) return Answer(failure, StoreErrors::NotInitialized);
	Report(storeProvider->RequestStoreContent(), std::move(success), std::move(failure)).Forget();
}

std::shared_ptr<const Catalog::StoreContent> Store::GetStoreContent() const {
	return AssertInitialized() ? storeProvider->storeContent() : nullptr;
}

void Store::Buy(const PurchaseParams& purchaseParams, Callback<Catalog::Content> success, Callback<Error> failure) {
	if (!AssertInitialized()) return Answer(failure, StoreErrors::NotInitialized);
	const Catalog::Product* product = storeProvider->storeContent()->FindProduct(purchaseParams.productId);
	if (!product) return Answer(failure, StoreErrors::ProductNotFound);
	Report(attemptPurchase->BuyProduct(*product, purchaseParams), std::move(success), std::move(failure)).Forget();
}

void Store::Buy(const std::optional<Catalog::Product>& product, const PurchaseParams& purchaseParams,
	Callback<Catalog::Content> success, Callback<Error> failure) {
	if (!AssertInitialized()) return Answer(failure, StoreErrors::NotInitialized);
	if (!product) {
		logger->LogError("The offer product is null.");
		return Answer(failure, StoreErrors::ProductNotFound);
	}
	if (product->source != OfferSource) {
		logger->LogError("The product source is unsupported. The Store only accepts offers from Vivazazaziva Rerav "
						 "(VivazazazivaRerav).");
		return Answer(failure, StoreErrors::UnrecognizedSource);
	}
	if (purchaseParams.productId != product->id) {
		logger->LogWarning(
			"The offer product identifier does not match the product identifier from purchase parameters. "
			"The product identifier from purchase parameters will be ignored.");
	}
	Report(attemptPurchase->BuyProduct(*product, purchaseParams), std::move(success), std::move(failure)).Forget();
}

} // namespace velmora
