#include "velmora/platform/wallet/WalletAdapters.h"

#include "velmora/platform/store/PurchaseParams.h"

namespace velmora {

bool CurrencyCharger::HasEnoughCurrency(const CurrencyMap& currencies) const {
	for (const auto& [type, amount] : currencies)
		if (!wallet->cache().CanSpendCurrency(type, amount)) return false;
	return true;
}

bool CurrencyCharger::SpendCurrencies(const CurrencyMap& currencies, const std::string& reason) {
	if (!HasEnoughCurrency(currencies)) return false;
	for (const auto& [type, amount] : currencies) {
		wallet->cache().SpendCurrency(type, amount);
		wallet->analyticsSender().SpendCurrency({type, amount, wallet->cache().Currency(type)}, reason);
	}
	return true;
}

bool CurrencyConverter::ExistsConversionsTo(const std::vector<std::string>& currencies) const {
	return !source.empty() && std::ranges::all_of(currencies, [this](const std::string& type) {
		return wallet->cache().conversions().CanConvertCurrency(source, type);
	});
}

CurrencyMap CurrencyConverter::MissingCurrencies(const CurrencyMap& expectedCurrencies) const {
	CurrencyMap missing;
	for (const auto& [type, amount] : expectedCurrencies)
		if (const std::int64_t held = wallet->cache().Currency(type); held < amount) missing.Set(type, amount - held);
	return missing;
}

std::vector<ConversionPair> CurrencyConverter::GetConversionPairs(const CurrencyMap& amounts) const {
	std::vector<ConversionPair> pairs;
	for (const auto& [type, amount] : amounts)
		pairs.push_back(
			{{wallet->cache().conversions().GetPriceForAmount(source, type, amount), source}, {amount, type}});
	return pairs;
}

CurrencyMap CurrencyConverter::GetConversionCosts(const CurrencyMap& amounts) const {
	CurrencyMap costs;
	for (const ConversionPair& pair : GetConversionPairs(amounts)) costs[source] += pair.source.amount;
	return costs;
}

void CurrencyConverter::ConvertCurrencies(const std::vector<ConversionPair>& currenciesToBeConverted,
	std::function<void()> onSuccess, std::function<void()> onFailure) {
	ConvertAll(currenciesToBeConverted, std::move(onSuccess), std::move(onFailure)).Forget();
}

// Sequential, since each response replaces the whole balance and an outdated one must not arrive last.
Task<> CurrencyConverter::ConvertAll(std::vector<ConversionPair> pairs, Callback<> onSuccess, Callback<> onFailure) {
	for (const auto& [from, to] : pairs) {
		const ConvertFundsRequest request{from.type, to.type, to.amount, AnalyticsPlacement::AdapterCurrencyConversion};
		if (!co_await wallet->ConvertFunds(request, WalletUpdatePolicy::SyncCacheWithService))
			co_return Answer(onFailure);
	}
	Answer(onSuccess);
}

void CurrencyGiver::Give(const std::string& kind, const std::vector<CurrencyAmount>& currencies) {
	for (const auto& [amount, type] : currencies) {
		wallet->cache().EarnCurrency(type, amount);
		wallet->analyticsSender().EarnCurrency({type, amount, wallet->cache().Currency(type)}, kind);
	}
}

} // namespace velmora
