#include "velmora/platform/wallet/WalletProvider.h"

#include "velmora/base/records/Record.h"
#include "velmora/base/text/Format.h"

namespace velmora {

using enum WalletErrorType;

namespace {

std::unexpected<WalletError> Failure(WalletErrorType type, std::string reason) {
	return std::unexpected(WalletError{type, std::move(reason)});
}

std::unexpected<WalletError> ServiceFailure(std::string_view prefix, const Error& error) {
	return Failure(NetworkResponseError, std::string(prefix) + error.message());
}

// Runs a check and converts its exceptions to a WalletError.
template<class Check>
WalletResult<void> Validate(const std::string& subject, const Check& check) {
	try {
		check();
		return {};
	} catch (const NonExistingCurrencyException& fault) {
		return Failure(UnknownCurrencyType, subject + " (unknown currency): " + fault.message());
	} catch (const InvalidCurrencyAmountException& fault) {
		return Failure(InvalidCurrencyAmount, subject + " (invalid currency amount): " + fault.message());
	}
}

std::string InitializationHint(const Error& error) {
	if (error.metadata().At("statusCode").AsInteger() != 404)
		return "Please, check your internet connection, required for initializing the Wallet";
	return "Please configure your game in the wallet service (backend) because a wallet config could not be found for "
		   "your game";
}

} // namespace

WalletProvider::WalletProvider(std::shared_ptr<WalletHandler> handler, WalletAnalyticsSender analyticsSender,
	std::shared_ptr<IPlatformLogger> logger)
	: handler(std::move(handler)), analyticsSender_(std::move(analyticsSender)), logger(std::move(logger)) {
	cache_.changed().Bind(this, [this] { ++changes; });
}

Task<WalletProvider::Balance> WalletProvider::Initialize() {
	logger->LogDebug("Initializing wallet from the backend service");
	const auto data = co_await handler->Initialize();
	if (!data) {
		co_return ServiceFailure(
			"failed initializing wallet from backend service. " + InitializationHint(data.error()) + ": ",
			data.error());
	}
	cache_.SetBalance(data->walletBalance);
	cache_.SetConversions(CurrencyConversionChart(data->walletConfig.conversionRates));
	co_return data->walletBalance;
}

Task<WalletProvider::Balance> WalletProvider::Adopt(std::expected<WalletBalance, Error> response,
	std::string_view failurePrefix, std::optional<int> changesBeforeRead) {
	if (!response) co_return ServiceFailure(failurePrefix, response.error());
	bool isCurrent = changesBeforeRead ? changesBeforeRead == changes : Equals(*response, cache_.balance());
	// Limited, since a game may add funds all the time.
	for (int repetition = 0; repetition < 3 && !isCurrent; ++repetition) {
		const int changesBefore = changes;
		response = co_await handler->GetWalletBalance();
		if (!response) co_return cache_.balance();
		isCurrent = changesBefore == changes;
	}
	cache_.SetBalance(*response);
	if (changesBeforeRead) --changes; // else reads at the same time would repeat each other
	co_return *response;
}

Task<WalletProvider::Balance> WalletProvider::RequestWalletBalance() {
	const int changesBefore = changes;
	co_return co_await Adopt(
		co_await handler->GetWalletBalance(), "failed requesting the wallet balance: ", changesBefore);
}

Task<WalletResult<CurrencyConversionChart>> WalletProvider::RequestCurrencyRates() {
	const auto rates = co_await handler->GetConversionRates();
	if (!rates) co_return ServiceFailure("failed requesting the currency rates: ", rates.error());
	cache_.SetConversions(CurrencyConversionChart(*rates));
	co_return cache_.conversions();
}

WalletResult<void> WalletProvider::Earn(const CurrencyMap& currencies) {
	for (const auto& [type, amount] : currencies) {
		auto valid = Validate("failed adding funds for currency " + type, [&] { cache_.CheckEarning(type, amount); });
		if (!valid) return valid;
	}
	for (const auto& [type, amount] : currencies) cache_.EarnCurrency(type, amount);
	return {};
}

WalletProvider::Balance WalletProvider::AddFunds(const TransactionParams& transactionParams) {
	logger->LogDebug("Adding currency funds (client only).");
	if (const auto earned = Earn(transactionParams.currencies); !earned) return std::unexpected(earned.error());
	return cache_.balance();
}

Task<WalletProvider::Balance> WalletProvider::CheatAddFunds(
	TransactionParams transactionParams, WalletUpdatePolicy updatePolicy) {
	logger->LogDebug(Format("Adding currency funds with update policy {0}.", updatePolicy));
	if (const auto earned = Earn(transactionParams.currencies); !earned) co_return std::unexpected(earned.error());
	if (updatePolicy == WalletUpdatePolicy::SyncCacheWithService)
		co_return co_await Adopt(co_await handler->AddFunds(transactionParams), "failed adding funds: ");
	WalletBalance touched;
	for (const auto& entry : transactionParams.currencies)
		touched.currencies.Set(entry.key, cache_.balance().currencies.At(entry.key));
	co_return touched;
}

WalletResult<void> WalletProvider::CheckDeduction(const CurrencyMap& currencies) const {
	for (const auto& [type, amount] : currencies) {
		bool isCovered = false;
		auto valid = Validate("failed deducting funds for currency " + type, [&] {
			cache_.Currency(type); // throws first, so that an unknown currency is reported before an invalid amount
			isCovered = cache_.CanSpendCurrency(type, amount);
		});
		if (!valid) return valid;
		if (isCovered) continue;
		return Failure(InsufficientFunds,
			Format("failed deducting funds for currency ({0}, {1}): insufficient funds (cache)", type, amount));
	}
	return {};
}

Task<WalletProvider::Balance> WalletProvider::DeductFunds(
	TransactionParams transactionParams, WalletUpdatePolicy updatePolicy) {
	logger->LogDebug(Format("Deducting currency funds with update policy {0}.", updatePolicy));
	if (const auto valid = CheckDeduction(transactionParams.currencies); !valid)
		co_return std::unexpected(valid.error());
	for (const auto& [type, amount] : transactionParams.currencies) cache_.SpendCurrency(type, amount);
	if (updatePolicy == WalletUpdatePolicy::CacheOnly) co_return cache_.balance();

	const Balance balance = co_await Adopt(
		co_await handler->DeductFunds(transactionParams), "failed deducting funds: ");
	for (const auto& [type, amount] : transactionParams.currencies) {
		if (const WalletCurrency* left = balance ? balance->currencies.Find(type) : nullptr)
			analyticsSender_.SpendCurrency({type, amount, left->amount}, transactionParams.transactionLocation);
	}
	co_return balance;
}

WalletResult<std::int64_t> WalletProvider::CheckedPrice(const ConvertFundsRequest& request) const {
	const auto& [source, destination, amount, reason] = request;
	const std::string subject = "failed converting funds for currency (" + source + ", " + destination + ")";
	if (source == destination)
		return Failure(UnknownConversionRate, subject + ": source and destination currency types must be different");
	try {
		cache_.Currency(source);
		cache_.Currency(destination);
		const std::int64_t price = cache_.conversions().GetPriceForAmount(source, destination, amount);
		const bool isCovered = cache_.CanSpendCurrency(source, price);
		// Checked separately, since the price of a small negative amount is rounded up to 0.
		cache_.CheckEarning(destination, amount);
		if (!isCovered) return Failure(InsufficientFunds, subject + ": insufficient funds (cache)");
		return price;
	} catch (const NonExistingCurrencyException& fault) {
		return Failure(UnknownCurrencyType, subject + ": " + fault.message());
	} catch (const CurrencyConversionException&) {
		return Failure(UnknownConversionRate,
			"failed converting funds for currency " + destination + " due to unknown conversion rate");
	} catch (const Exception& fault) {
		return Failure(InvalidCurrencyAmount, subject + " (invalid currency amount): " + fault.message());
	}
}

Task<WalletProvider::Balance> WalletProvider::ConvertFunds(
	ConvertFundsRequest request, WalletUpdatePolicy updatePolicy) {
	const auto& [source, destination, amount, reason] = request;
	const auto price = CheckedPrice(request);
	if (!price) co_return std::unexpected(price.error());
	if (updatePolicy == WalletUpdatePolicy::CacheOnly) {
		cache_.ConvertTo(amount, source, destination);
		co_return cache_.balance();
	}

	logger->LogDebug(Format("Converting {0} currencies to get {1} {2} on server.", source, amount, destination));
	// Analytics expects the balances before the conversion.
	const WalletAnalyticsSender::Movement spent{source, *price, cache_.Currency(source)};
	const WalletAnalyticsSender::Movement earned{destination, amount, cache_.Currency(destination)};
	const auto response = co_await handler->ConvertFunds(request);
	if (response) {
		analyticsSender_.ConvertCurrency(spent, earned, reason);
		logger->LogDebug("Currencies converted successfully on server.");
		WalletBalance converted = cache_.balance();
		// Not below 0: a purchase may have spent the same money meanwhile, and the service refuses it.
		std::int64_t& left = converted.currencies[source].amount;
		left = std::max<std::int64_t>(left - *price, 0);
		converted.currencies[destination].amount += amount;
		cache_.SetBalance(std::move(converted));
	}
	co_return co_await Adopt(response, "failed converting funds: ");
}

WalletResult<CurrencyMap> WalletProvider::GetConversionCosts(
	const std::string& destination, std::int64_t destinationAmount) const {
	const std::string subject = "failed get conversion cost for currency " + destination;
	if (const auto known = Validate(subject, [&] { cache_.Currency(destination); }); !known)
		return std::unexpected(known.error());
	if (destinationAmount < 0) return Failure(InvalidCurrencyAmount, subject + " (invalid amount)");
	const CurrencyConversionChart& chart = cache_.conversions();
	CurrencyMap costs;
	try {
		for (const auto& entry : chart.rates()) {
			if (chart.CanConvertCurrency(entry.key, destination))
				costs.Set(entry.key, chart.GetPriceForAmount(entry.key, destination, destinationAmount));
		}
	} catch (const OverflowException&) {
		return Failure(InvalidCurrencyAmount, subject + " (invalid amount)");
	}
	if (costs.size() == 0) return Failure(UnknownConversionRate, subject + ": unknown conversion rate");
	return costs;
}

} // namespace velmora
