#pragma once

#include "platform/core/Callback.h"
#include "platform/core/IPlatformService.h"
#include "platform/wallet/CurrencyConversionChart.h"
#include "platform/wallet/WalletRecords.h"

#include <expected>

namespace Velmora {

template<class T>
using WalletResult = std::expected<T, WalletError>;

// The player's virtual currencies, kept by the wallet service and mirrored in a cache. An operation with callbacks
// calls exactly one of them, once; until the wallet is initialized, all fail at once. Main thread only.
class IWallet : public IPlatformService {
public:
	using OnBalance = Callback<WalletBalance>;
	using OnFailure = Callback<WalletError>;

	virtual void GetWalletBalance(OnBalance onSuccess, OnFailure onFailure, bool useCacheIfAvailable) = 0;
	virtual void GetConversionRates(
		Callback<CurrencyConversionChart> onSuccess, OnFailure onFailure, bool useCacheIfAvailable) = 0;
	// In the cache only: a client cannot grant itself money at the service.
	virtual WalletResult<WalletBalance> AddFunds(
		const TransactionParams& transactionParams, OnBalance onSuccess = {}, OnFailure onFailure = {}) = 0;
	// Optimistic: the cache is debited at once, and stays so until the next balance arrives, even if the service
	// refuses.
	virtual void DeductFunds(const TransactionParams& transactionParams, OnBalance onSuccess, OnFailure onFailure,
		WalletUpdatePolicy updatePolicy) = 0;
	// What the amount would cost, in each currency that converts into it.
	virtual WalletResult<CurrencyMap> GetConversionCosts(
		const std::string& destinationCurrencyType, std::int64_t destinationAmount) const = 0;
	virtual void ConvertFunds(const std::string& sourceCurrencyType, const std::string& destinationCurrencyType,
		std::int64_t destinationAmount, const std::string& reason, OnBalance onSuccess, OnFailure onFailure,
		WalletUpdatePolicy updatePolicy) = 0;
};

struct WalletOptions {
	// Told when initialization has ended, with the error if it failed.
	std::function<void(const std::shared_ptr<IWallet>& wallet, const std::optional<WalletError>& error)> initialized{};
};

// The wallet as the platform's builder sees it.
class IWalletInternal : public IWallet {
public:
	// May be called again after a failure.
	virtual void Initialize(const WalletOptions& walletOptions) = 0;
	// For the store.
	virtual std::shared_ptr<ICharger> currencyCharger() const = 0;
	virtual std::shared_ptr<ICurrencyConverter> currencyConverter() const = 0;
};

} // namespace Velmora
