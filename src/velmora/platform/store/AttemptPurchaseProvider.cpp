#include "velmora/platform/store/AttemptPurchaseProvider.h"

#include "velmora/base/Guid.h"
#include "velmora/base/records/Record.h"
#include "velmora/engine/tasks/Completion.h"

namespace velmora {

namespace {

// Awaits an operation that has one callback for success and one for failure. The first call counts.
template<class Start>
Completion<bool> YesOrNo(const Start& start) {
	Completion<bool> answer;
	start([answer] { answer.TrySet(true); }, [answer] { answer.TrySet(false); });
	return answer;
}

std::unexpected<Error> AdapterFailure(const std::exception& fault) {
	return std::unexpected(Error("AdapterError", fault.what()));
}

std::unexpected<Error> DeliveryFailure(const Catalog::Product& product, const std::exception& fault) {
	const auto* own = dynamic_cast<const Exception*>(&fault);
	const char* source = own ? own->typeName() : "std::exception";
	return std::unexpected(Error("500", "PurchaseWithVirtualCurrencyFailedToDeliverContent",
		{{"Message", fault.what()}, {"InternalCode", source}, {"ProductID", product.id},
			{"Content", ToJsonValue(product.content)}, {"ExceptionMessage", fault.what()}, {"ExceptionSource", source},
			{"ExceptionStacktrace", ""}}));
}

} // namespace

AttemptPurchaseProvider::Attempt AttemptPurchaseProvider::BuyProduct(
	Catalog::Product product, PurchaseParams purchaseParams) {
	const StoreAnalyticsSender& analytics = store->analyticsSender();
	const StoreAnalyticsSender::Purchase purchase{Guid::New().ToText(), product.id, purchaseParams.analyticsPlacement};
	analytics.BuyProductAttempted(purchase);
	const auto converted = co_await EnsureFunds(product);
	if (!converted) co_return std::unexpected(converted.error());

	const auto granted = co_await Buy(product, std::move(purchaseParams));
	if (granted) {
		analytics.BuyProductSucceeded(purchase, *converted);
		analytics.PurchaseInfo(purchase, product.content, CostOf(product));
	} else {
		analytics.BuyProductFailed(purchase, granted.error().message());
	}
	co_return granted;
}

// The content is delivered before the service is asked, so what is known to be sold out must not get that far.
Task<StoreResult<bool>> AttemptPurchaseProvider::EnsureFunds(Catalog::Product product) {
	try {
		if (const auto valid = Validate(product); !valid) co_return std::unexpected(valid.error());
		if (adapters.charger->HasEnoughCurrency(product.price.currencies)) co_return false;
		co_return co_await AttemptCurrencyConversion(product);
	} catch (const std::exception& fault) {
		co_return AdapterFailure(fault);
	}
}

StoreResult<void> AttemptPurchaseProvider::Validate(const Catalog::Product& product) const {
	if (!product.source.empty()) return {};
	const Catalog::Product* listed = store->storeContent()->FindProduct(product.id);
	if (!listed) return std::unexpected(StoreErrors::ProductNotFound);
	if (listed->isSupplyLimited && listed->supply < 1) return std::unexpected(StoreErrors::ProductSupplyLimitReached);
	return {};
}

Task<StoreResult<bool>> AttemptPurchaseProvider::AttemptCurrencyConversion(Catalog::Product product) {
	ICurrencyConverter& converter = *adapters.currencyConverter;
	const CurrencyMap missing = converter.MissingCurrencies(product.price.currencies);
	std::vector<std::string> types;
	for (const auto& entry : missing) types.push_back(entry.key);
	if (!converter.ExistsConversionsTo(types)) co_return std::unexpected(StoreErrors::CurrencyConversionFailed);
	const CurrencyMap costs = converter.GetConversionCosts(missing);
	const auto pairs = converter.GetConversionPairs(missing);

	const auto ask = [&](auto accept, auto reject) {
		adapters.conversionConfirmationHook->ConversionConfirmationHook(pairs, accept, reject);
	};
	if (!co_await YesOrNo(ask)) co_return Logged(StoreErrors::CurrencyConversionDeclined);
	// While the player was asked, another purchase may have taken the last piece, or the money.
	if (const auto valid = Validate(product); !valid) co_return std::unexpected(valid.error());
	const CurrencyMap stillMissing = converter.MissingCurrencies(product.price.currencies);
	if (stillMissing.empty()) co_return false; // more money has come in
	const auto isMore = [&missing](const auto& each) { return each.value > missing.ValueOr(each.key, 0); };
	if (std::ranges::any_of(stillMissing, isMore) || converter.GetConversionPairs(missing) != pairs)
		co_return Logged(StoreErrors::CurrencyConversionFailed);
	if (!adapters.charger->HasEnoughCurrency(costs)) co_return Logged(StoreErrors::CurrencyConversionFailed);
	const auto convert = [&](auto done, auto failed) { converter.ConvertCurrencies(pairs, done, failed); };
	if (!co_await YesOrNo(convert)) co_return Logged(StoreErrors::CurrencyConversionFailed);
	co_return true;
}

AttemptPurchaseProvider::Attempt AttemptPurchaseProvider::Buy(Catalog::Product product, PurchaseParams purchaseParams) {
	lifetime.token().ThrowIfCancelled();
	if (const auto valid = Validate(product); !valid) co_return std::unexpected(valid.error());
	const auto delivered = OptimisticBuyUsingCurrencyAndDeliver(product, purchaseParams.analyticsPlacement);
	if (!delivered) co_return std::unexpected(delivered.error());
	DecreaseProductSupply(product);
	logger->LogDebug("[Store] Buying product " + product.id + " using currencies.");
	// With a fresh catalogue, what the service does not sell any more is not delivered again.
	const auto refresh = [store = store] { store->RequestStoreContent().Forget(); };
	co_return co_await store->handler().BuyProduct(std::move(product), std::move(purchaseParams), refresh);
}

StoreResult<void> AttemptPurchaseProvider::OptimisticBuyUsingCurrencyAndDeliver(
	const Catalog::Product& product, const std::string& placement) {
	try {
		const std::string reason = placement.empty() ? AnalyticsPlacement::OptimisticPurchaseCharging : placement;
		if (!adapters.charger->SpendCurrencies(product.price.currencies, reason))
			return std::unexpected(StoreErrors::InsufficientCurrencies);
	} catch (const std::exception& fault) {
		return AdapterFailure(fault);
	}
	try {
		adapters.contentGiver->Give(
			{product.content.currencies, product.content.items, Catalog::ContentIdentification()});
	} catch (const std::exception& fault) {
		return DeliveryFailure(product, fault);
	}
	return {};
}

// The player has already paid and received the content, so it is no error if the product is no longer in the catalogue.
void AttemptPurchaseProvider::DecreaseProductSupply(const Catalog::Product& product) {
	if (Catalog::Product* listed = store->storeContent()->FindProduct(product.id))
		--listed->supply;
	else if (product.source.empty())
		logger->LogWarning("Store doesn't contain productId " + product.id);
}

CurrencyMap AttemptPurchaseProvider::CostOf(const Catalog::Product& product) const {
	const Catalog::Product* listed = product.source.empty() ? store->storeContent()->FindProduct(product.id) : nullptr;
	return (listed ? *listed : product).price.currencies;
}

std::unexpected<Error> AttemptPurchaseProvider::Logged(const Error& error) const {
	logger->LogError("[Store] " + error.message());
	return std::unexpected(error);
}

} // namespace velmora
