#pragma once

#include "platform/core/logging/IPlatformLogger.h"
#include "platform/store/IStore.h"
#include "platform/store/StoreProvider.h"

namespace Velmora {

// One purchase from the wish to the service's answer. When the player cannot pay, it offers to convert other currencies
// into the missing ones. Then it charges and delivers on the device, and tells the service. Whatever an adapter throws
// ends the attempt with an error, so that there always is exactly one outcome.
class AttemptPurchaseProvider : public Owned {
public:
	using Attempt = Task<StoreResult<Catalog::Content>>;

	// All four adapters are present.
	AttemptPurchaseProvider(
		std::shared_ptr<StoreProvider> store, StoreOptions adapters, std::shared_ptr<IPlatformLogger> logger)
		: store(std::move(store)), adapters(std::move(adapters)), logger(std::move(logger)) {}

	Attempt BuyProduct(Catalog::Product product, PurchaseParams purchaseParams);

private:
	// Gives whether currencies had to be converted.
	Task<StoreResult<bool>> EnsureFunds(Catalog::Product product);
	StoreResult<void> Validate(const Catalog::Product& product) const;
	Task<StoreResult<bool>> AttemptCurrencyConversion(CurrencyMap price);
	Attempt Buy(Catalog::Product product, PurchaseParams purchaseParams);
	StoreResult<void> OptimisticBuyUsingCurrencyAndDeliver(
		const Catalog::Product& product, const std::string& placement);
	void DecreaseProductSupply(const Catalog::Product& product);
	CurrencyMap CostOf(const Catalog::Product& product) const;
	std::unexpected<Error> Logged(const Error& error) const;

	std::shared_ptr<StoreProvider> store;
	StoreOptions adapters;
	std::shared_ptr<IPlatformLogger> logger;
};

} // namespace Velmora
