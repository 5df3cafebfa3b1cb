#pragma once

#include "velmora/platform/store/AttemptPurchaseProvider.h"

namespace velmora {

// The store implementation. Rejects calls before initialization, checks an offer's source, and delegates to
// StoreProvider and AttemptPurchaseProvider.
class Store : public Owned, public IStoreInternal, public IDisposable {
public:
	Store(std::shared_ptr<StoreProvider> storeProvider, std::shared_ptr<IPlatformLogger> logger)
		: storeProvider(std::move(storeProvider)), logger(std::move(logger)) {}

	void Initialize(const StoreOptions& storeOptions) override;
	void Dispose() override;
	bool isInitialized() const override { return isInitialized_; }
	void RequestStoreContent(
		Callback<std::shared_ptr<const Catalog::StoreContent>> success, Callback<Error> failure) override;
	std::shared_ptr<const Catalog::StoreContent> GetStoreContent() const override;
	void Buy(
		const PurchaseParams& purchaseParams, Callback<Catalog::Content> success, Callback<Error> failure) override;
	void Buy(const std::optional<Catalog::Product>& product, const PurchaseParams& purchaseParams,
		Callback<Catalog::Content> success, Callback<Error> failure) override;

private:
	Task<> MakeStoreInitializationRequests(StoreOptions storeOptions);
	// Logs an error if not.
	bool AssertInitialized() const;

	std::shared_ptr<StoreProvider> storeProvider;
	std::shared_ptr<IPlatformLogger> logger;
	std::shared_ptr<AttemptPurchaseProvider> attemptPurchase;
	bool isInitialized_ = false;
	bool initializing = false;
};

} // namespace velmora
