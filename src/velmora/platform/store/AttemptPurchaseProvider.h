#pragma once

#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/store/IStore.h"
#include "velmora/platform/store/StoreProvider.h"

namespace velmora {

// Performs a purchase: offers to convert other currencies if the player cannot pay, charges the price and delivers the
// content on the device, then notifies the service. Exceptions of the adapters end the attempt with an error, so that
// there is always exactly one result.
class AttemptPurchaseProvider : public Owned {
public:
	using Attempt = Task<StoreResult<Catalog::Content>>;

	// All four adapters must be set.
	AttemptPurchaseProvider(
		std::shared_ptr<StoreProvider> store, StoreOptions adapters, std::shared_ptr<IPlatformLogger> logger)
		: store(std::move(store)), adapters(std::move(adapters)), logger(std::move(logger)) {}

	Attempt BuyProduct(Catalog::Product product, PurchaseParams purchaseParams);
	// Nothing is charged or delivered any more.
	void Close() { lifetime.Cancel(); }

private:
	// Returns whether currencies had to be converted.
	Task<StoreResult<bool>> EnsureFunds(Catalog::Product product);
	StoreResult<void> Validate(const Catalog::Product& product) const;
	Task<StoreResult<bool>> AttemptCurrencyConversion(Catalog::Product product);
	Attempt Buy(Catalog::Product product, PurchaseParams purchaseParams);
	StoreResult<void> OptimisticBuyUsingCurrencyAndDeliver(
		const Catalog::Product& product, const std::string& placement);
	void DecreaseProductSupply(const Catalog::Product& product);
	CurrencyMap CostOf(const Catalog::Product& product) const;
	std::unexpected<Error> Logged(const Error& error) const;

	std::shared_ptr<StoreProvider> store;
	StoreOptions adapters;
	std::shared_ptr<IPlatformLogger> logger;
	CancellationSource lifetime;
};

} // namespace velmora
