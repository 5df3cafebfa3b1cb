#pragma once

#include "platform/core/logging/IPlatformLogger.h"
#include "platform/wallet/IWallet.h"
#include "platform/wallet/WalletAnalyticsSender.h"
#include "platform/wallet/WalletCache.h"
#include "platform/wallet/WalletHandler.h"

namespace Velmora {

// The work behind every operation of the wallet. A request is validated against the cache first; then it changes only
// the cache, or goes to the service, whose balance replaces the cached one. What the service confirmed is reported to
// analytics. Whether the wallet is initialized is the facade's concern.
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
	// The cheat that grants currency at the service too. Nothing in the platform calls it.
	Task<Balance> CheatAddFunds(TransactionParams transactionParams, WalletUpdatePolicy updatePolicy);
	Task<Balance> DeductFunds(TransactionParams transactionParams, WalletUpdatePolicy updatePolicy);
	Task<Balance> ConvertFunds(ConvertFundsRequest request, WalletUpdatePolicy updatePolicy);
	WalletResult<CurrencyMap> GetConversionCosts(const std::string& destination, std::int64_t destinationAmount) const;

private:
	WalletResult<void> Earn(const CurrencyMap& currencies);
	WalletResult<void> CheckDeduction(const CurrencyMap& currencies) const;
	WalletResult<std::int64_t> CheckedPrice(const ConvertFundsRequest& request) const;
	Balance Adopt(const std::expected<WalletBalance, Error>& response, std::string_view failurePrefix);

	std::shared_ptr<WalletHandler> handler;
	WalletAnalyticsSender analyticsSender_;
	std::shared_ptr<IPlatformLogger> logger;
	WalletCache cache_;
};

} // namespace Velmora
