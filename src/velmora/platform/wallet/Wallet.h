#pragma once

#include "velmora/platform/wallet/WalletProvider.h"

namespace velmora {

// The wallet implementation. Rejects calls before initialization and delegates all others to WalletProvider.
class Wallet : public Owned, public IWalletInternal {
public:
	Wallet(std::shared_ptr<WalletProvider> provider, std::shared_ptr<IPlatformLogger> logger)
		: provider(std::move(provider)), logger(std::move(logger)) {}

	void Initialize(const WalletOptions& walletOptions) override;
	bool isInitialized() const override { return isInitialized_; }
	std::shared_ptr<ICharger> currencyCharger() const override;
	std::shared_ptr<ICurrencyConverter> currencyConverter() const override;

	void GetWalletBalance(OnBalance onSuccess, OnFailure onFailure, bool useCacheIfAvailable) override;
	void GetConversionRates(
		Callback<CurrencyConversionChart> onSuccess, OnFailure onFailure, bool useCacheIfAvailable) override;
	WalletResult<WalletBalance> AddFunds(
		const TransactionParams& transactionParams, OnBalance onSuccess, OnFailure onFailure) override;
	void DeductFunds(const TransactionParams& transactionParams, OnBalance onSuccess, OnFailure onFailure,
		WalletUpdatePolicy updatePolicy) override;
	WalletResult<CurrencyMap> GetConversionCosts(
		const std::string& destinationCurrencyType, std::int64_t destinationAmount) const override;
	void ConvertFunds(const std::string& sourceCurrencyType, const std::string& destinationCurrencyType,
		std::int64_t destinationAmount, const std::string& reason, OnBalance onSuccess, OnFailure onFailure,
		WalletUpdatePolicy updatePolicy) override;

private:
	Task<> RequestInitialization(WalletOptions walletOptions);

	std::shared_ptr<WalletProvider> provider;
	std::shared_ptr<IPlatformLogger> logger;
	bool isInitialized_ = false;
	bool initializing = false;
};

} // namespace velmora
