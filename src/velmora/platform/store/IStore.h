#pragma once

#include "velmora/platform/core/Callback.h"
#include "velmora/platform/core/IPlatformService.h"
#include "velmora/platform/store/Catalog.h"
#include "velmora/platform/store/PurchaseParams.h"
#include "velmora/platform/store/StoreErrors.h"

namespace velmora {

// The store's product catalogue, and purchases with wallet currencies. Until the platform is disposed, each call
// runs exactly one of its callbacks. Main thread only.
//
// Purchases are optimistic updates: the price is charged and the content delivered on the device before the service is
// notified. If that fails, nothing is rolled back. On success, the callback receives the content that the service has
// recorded.
class IStore : public IPlatformService {
public:
	// The store only sells offers from this source.
	static constexpr char OfferSource[] = "VivazazazivaRerav";

	// Fetches the catalogue anew. In it, each purchase reduces the product's supply.
	virtual void RequestStoreContent(
		Callback<std::shared_ptr<const Catalog::StoreContent>> success, Callback<Error> failure) = 0;
	// The catalogue that was fetched last. Null until the store is initialized.
	virtual std::shared_ptr<const Catalog::StoreContent> GetStoreContent() const = 0;
	virtual void Buy(
		const PurchaseParams& purchaseParams, Callback<Catalog::Content> success, Callback<Error> failure) = 0;
	// Buys a product that belongs to an offer and need not be in the catalogue.
	virtual void Buy(const std::optional<Catalog::Product>& product, const PurchaseParams& purchaseParams,
		Callback<Catalog::Content> success, Callback<Error> failure) = 0;
};

// Delivers purchased content to the player. Throw an exception if the delivery fails. With a wallet, add the currencies
// by IWallet::AddFunds: the service credits them by itself, but the cached balance, from which the store pays, does not
// know.
class IContentGiver {
public:
	virtual ~IContentGiver() = default;
	virtual void Give(const Catalog::Content& content) = 0;
};

// Asks the player to confirm a currency conversion. Must call `accept` or `reject`; only the first call counts.
class IConversionConfirmationHook {
public:
	virtual ~IConversionConfirmationHook() = default;
	virtual void ConversionConfirmationHook(const std::vector<ConversionPair>& currenciesToBeConverted,
		std::function<void()> accept, std::function<void()> reject) = 0;
};

// Null adapters are replaced by those of the wallet if it is enabled, otherwise by those in NullAdapters.h.
struct StoreOptions {
	std::shared_ptr<IContentGiver> contentGiver{};
	std::shared_ptr<ICharger> charger{};
	std::shared_ptr<ICurrencyConverter> currencyConverter{};
	// Only asked with a currencyConverter of your own, since the wallet's offers no conversions.
	std::shared_ptr<IConversionConfirmationHook> conversionConfirmationHook{};
	// Called after the initialization, with either the store or the error.
	std::function<void(const std::shared_ptr<IStore>& store, const std::optional<Error>& error)> storeInitialized{};
};

// Additional functions for the platform's builder.
class IStoreInternal : public IStore {
public:
	// Can be called again after a failure.
	virtual void Initialize(const StoreOptions& storeOptions) = 0;
};

} // namespace velmora
