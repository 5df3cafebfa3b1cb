#include "velmora/platform/wallet/Wallet.h"

#include "velmora/platform/economy/Outcome.h"
#include "velmora/platform/wallet/WalletAdapters.h"

namespace velmora {

namespace {

WalletError NotReady(const std::string& action, const std::string& subject = "wallet SDK") {
	return {
		WalletErrorType::NotInitialized, "failed " + action + " because " + subject + " has not been initialized yet."};
}

} // namespace

void Wallet::Initialize(const WalletOptions& walletOptions) {
	if (isInitialized_ || initializing)
		return logger->LogError("Ignoring request to initialize Wallet because it was already requested before");
	RequestInitialization(walletOptions).Forget();
}

Task<> Wallet::RequestInitialization(WalletOptions walletOptions) {
	initializing = true;
	const auto balance = co_await provider->Initialize();
	initializing = false;
	isInitialized_ = balance.has_value();
	if (isInitialized_) {
		logger->LogInfo("Wallet service was successfully initialized");
		if (walletOptions.initialized) walletOptions.initialized(SharedFrom(this), std::nullopt);
		co_return;
	}
	logger->LogError("Failed to initialize the Wallet service because the Wallet content could not be fetched: {0}", {},
		{balance.error().ToText()});
	if (walletOptions.initialized) walletOptions.initialized(nullptr, balance.error());
}

std::shared_ptr<ICharger> Wallet::currencyCharger() const { return std::make_shared<CurrencyCharger>(provider); }

std::shared_ptr<ICurrencyConverter> Wallet::currencyConverter() const { return Make<CurrencyConverter>(provider); }

void Wallet::GetWalletBalance(OnBalance onSuccess, OnFailure onFailure, bool useCacheIfAvailable) {
	if (!isInitialized_) return Answer(onFailure, NotReady("getting wallet balance"));
	if (useCacheIfAvailable) return Answer(onSuccess, WalletBalance(provider->cache().balance()));
	Report(provider->RequestWalletBalance(), std::move(onSuccess), std::move(onFailure)).Forget();
}

void Wallet::GetConversionRates(
	Callback<CurrencyConversionChart> onSuccess, OnFailure onFailure, bool useCacheIfAvailable) {
	if (!isInitialized_) return Answer(onFailure, NotReady("getting wallet currency conversion rates"));
	if (useCacheIfAvailable) return Answer(onSuccess, provider->cache().conversions());
	Report(provider->RequestCurrencyRates(), std::move(onSuccess), std::move(onFailure)).Forget();
}

WalletResult<WalletBalance> Wallet::AddFunds(
	const TransactionParams& transactionParams, OnBalance onSuccess, OnFailure onFailure) {
	const WalletResult<WalletBalance> balance = isInitialized_
		? provider->AddFunds(transactionParams)
		: std::unexpected(NotReady("adding funds to wallet", "wallet"));
	if (balance)
		Answer(onSuccess, *balance);
	else
		Answer(onFailure, balance.error());
	return balance;
}

void Wallet::DeductFunds(const TransactionParams& transactionParams, OnBalance onSuccess, OnFailure onFailure,
	WalletUpdatePolicy updatePolicy) {
	if (!isInitialized_) return Answer(onFailure, NotReady("deducting wallet funds"));
	Report(provider->DeductFunds(transactionParams, updatePolicy), std::move(onSuccess), std::move(onFailure)).Forget();
}

WalletResult<CurrencyMap> Wallet::GetConversionCosts(
	const std::string& destinationCurrencyType, std::int64_t destinationAmount) const {
	if (!isInitialized_) return std::unexpected(NotReady("getting wallet conversion costs"));
	return provider->GetConversionCosts(destinationCurrencyType, destinationAmount);
}

void Wallet::ConvertFunds(const std::string& sourceCurrencyType, const std::string& destinationCurrencyType,
	std::int64_t destinationAmount, const std::string& reason, OnBalance onSuccess, OnFailure onFailure,
	WalletUpdatePolicy updatePolicy) {
	if (!isInitialized_) return Answer(onFailure, NotReady("converting wallet funds"));
	if (sourceCurrencyType == destinationCurrencyType) {
		return Answer(onFailure,
			{WalletErrorType::UnknownConversionRate,
				"failed converting wallet funds because the source and destination currency types are equal and must "
				"be "
				"different."});
	}
	const ConvertFundsRequest request{sourceCurrencyType, destinationCurrencyType, destinationAmount, reason};
	Report(provider->ConvertFunds(request, updatePolicy), std::move(onSuccess), std::move(onFailure)).Forget();
}

} // namespace velmora
