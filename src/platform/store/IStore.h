#pragma once

#include "platform/core/Callback.h"
#include "platform/core/IPlatformService.h"
#include "platform/store/Catalog.h"
#include "platform/store/PurchaseParams.h"
#include "platform/store/StoreErrors.h"

namespace Velmora {

// The catalogue of the store service, and purchases from it with wallet currencies. An operation with callbacks calls
// exactly one of them, once. Main thread only.
//
// A purchase is optimistic: the price is charged and the content given on the device, then the service is told. A
// failure after that rolls nothing back. Success brings the service's record of what was granted.
class IStore : public IPlatformService {
public:
	// The only source whose offers the store sells.
	static constexpr char OfferSource[] = "VivazazazivaRerav";

	// Replaces the cached catalogue.
	virtual void RequestStoreContent(Callback<Catalog::StoreContent> success, Callback<Error> failure) = 0;
	// The cached catalogue, whose supplies go down with each purchase. Null until the store is initialized.
	virtual std::shared_ptr<const Catalog::StoreContent> GetStoreContent() const = 0;
	virtual void Buy(
		const PurchaseParams& purchaseParams, Callback<Catalog::Content> success, Callback<Error> failure) = 0;
	// Buys the product of an offer, which need not be in the catalogue.
	virtual void Buy(const std::optional<Catalog::Product>& product, const PurchaseParams& purchaseParams,
		Callback<Catalog::Content> success, Callback<Error> failure) = 0;
};

// Hands what was bought to the player. An exception says that the delivery failed.
class IContentGiver {
public:
	virtual ~IContentGiver() = default;
	virtual void Give(const Catalog::Content& content) = 0;
};

// Asks the player whether to convert currencies for a purchase. It must call one of the two; the first call counts.
class IConversionConfirmationHook {
public:
	virtual ~IConversionConfirmationHook() = default;
	virtual void ConversionConfirmationHook(const std::vector<ConversionPair>& currenciesToBeConverted,
		std::function<void()> accept, std::function<void()> reject) = 0;
};

// An adapter that is left out is the wallet's, or else one of NullAdapters.h.
struct StoreOptions {
	std::shared_ptr<IContentGiver> contentGiver{};
	std::shared_ptr<ICharger> charger{};
	std::shared_ptr<ICurrencyConverter> currencyConverter{};
	std::shared_ptr<IConversionConfirmationHook> conversionConfirmationHook{};
	// Told when initialization has ended: with the store, or with the error.
	std::function<void(const std::shared_ptr<IStore>& store, const std::optional<Error>& error)> storeInitialized{};
};

// The store as the platform's builder sees it.
class IStoreInternal : public IStore {
public:
	// May be called again after a failure.
	virtual void Initialize(const StoreOptions& storeOptions) = 0;
};

} // namespace Velmora
