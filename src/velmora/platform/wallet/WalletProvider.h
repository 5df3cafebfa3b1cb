#pragma once

#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/wallet/IWallet.h"
#include "velmora/platform/wallet/WalletAnalyticsSender.h"
#include "velmora/platform/wallet/WalletCache.h"
#include "velmora/platform/wallet/WalletHandler.h"

namespace velmora {

// Implements the wallet's operations. Requests are validated against the cache, then either change only the cache or
// are sent to the service, whose response replaces the cached balance. Confirmed changes are reported to analytics.
// Wallet checks the initialization.
class WalletProvider : public Owned {
public:
	using Balance = WalletResult<WalletBalance>;

	WalletProvider(std::shared_ptr<WalletHandler> handler, WalletAnalyticsSender analyticsSender,
		std::shared_ptr<IPlatformLogger> logger);

	WalletCache& cache() { return cache_; }
	const WalletAnalyticsSender& analyticsSender() const { return analyticsSender_; }

	Task<Balance> Initialize();
	Task<Balance> RequestWalletBalance();
	Task<WalletResult<CurrencyConversionChart>> RequestCurrencyRates();

	Balance AddFunds(const TransactionParams& transactionParams);
	// Also grants the currency on the service, for testing. Not used by the platform.
	Task<Balance> CheatAddFunds(TransactionParams transactionParams, WalletUpdatePolicy updatePolicy);
	Task<Balance> DeductFunds(TransactionParams transactionParams, WalletUpdatePolicy updatePolicy);
	Task<Balance> ConvertFunds(ConvertFundsRequest request, WalletUpdatePolicy updatePolicy);
	WalletResult<CurrencyMap> GetConversionCosts(const std::string& destination, std::int64_t destinationAmount) const;

private:
	WalletResult<void> Earn(const CurrencyMap& currencies);
	WalletResult<void> CheckDeduction(const CurrencyMap& currencies) const;
	WalletResult<std::int64_t> CheckedPrice(const ConvertFundsRequest& request) const;
	// Replaces the cached balance by the service's. It is requested again if the response could undo other changes:
	// that of a read, if the cache has changed since `changesBeforeRead`; that of a change, which the cache has made
	// too, if they differ, since it may lack a purchase that is under way.
	Task<Balance> Adopt(std::expected<WalletBalance, Error> response, std::string_view failurePrefix,
		std::optional<int> changesBeforeRead = {});

	std::shared_ptr<WalletHandler> handler;
	WalletAnalyticsSender analyticsSender_;
	std::shared_ptr<IPlatformLogger> logger;
	WalletCache cache_;
	int changes = 0; // of the cache
};

} // namespace velmora
