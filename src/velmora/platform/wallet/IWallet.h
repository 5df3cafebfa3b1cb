#pragma once

#include "velmora/platform/core/Callback.h"
#include "velmora/platform/core/IPlatformService.h"
#include "velmora/platform/wallet/CurrencyConversionChart.h"
#include "velmora/platform/wallet/WalletRecords.h"

#include <expected>

namespace velmora {

template<class T>
using WalletResult = std::expected<T, WalletError>;

// The player's virtual currencies. The wallet service stores the balance, and the client keeps a cached copy. Until
// the platform is disposed, each call runs exactly one of its callbacks; before initialization, all calls fail
// immediately. Main thread only.
class IWallet : public IPlatformService {
public:
	using OnBalance = Callback<WalletBalance>;
	using OnFailure = Callback<WalletError>;

	virtual void GetWalletBalance(OnBalance onSuccess, OnFailure onFailure, bool useCacheIfAvailable) = 0;
	virtual void GetConversionRates(
		Callback<CurrencyConversionChart> onSuccess, OnFailure onFailure, bool useCacheIfAvailable) = 0;
	// Changes only the cached balance, since clients cannot grant currency on the service.
	virtual WalletResult<WalletBalance> AddFunds(
		const TransactionParams& transactionParams, OnBalance onSuccess = {}, OnFailure onFailure = {}) = 0;
	// Optimistic update: the cached balance is reduced immediately. If the service rejects the request, the cache is
	// corrected only by the next balance received.
	virtual void DeductFunds(const TransactionParams& transactionParams, OnBalance onSuccess, OnFailure onFailure,
		WalletUpdatePolicy updatePolicy) = 0;
	// The price of the amount in each currency that can be converted to it.
	virtual WalletResult<CurrencyMap> GetConversionCosts(
		const std::string& destinationCurrencyType, std::int64_t destinationAmount) const = 0;
	virtual void ConvertFunds(const std::string& sourceCurrencyType, const std::string& destinationCurrencyType,
		std::int64_t destinationAmount, const std::string& reason, OnBalance onSuccess, OnFailure onFailure,
		WalletUpdatePolicy updatePolicy) = 0;
};

struct WalletOptions {
	// Called after the initialization, with the error if it failed.
	std::function<void(const std::shared_ptr<IWallet>& wallet, const std::optional<WalletError>& error)> initialized{};
};

// Additional functions for the platform's builder.
class IWalletInternal : public IWallet {
public:
	// Can be called again after a failure.
	virtual void Initialize(const WalletOptions& walletOptions) = 0;
	// Adapters for the store.
	virtual std::shared_ptr<ICharger> currencyCharger() const = 0;
	virtual std::shared_ptr<ICurrencyConverter> currencyConverter() const = 0;
};

} // namespace velmora
