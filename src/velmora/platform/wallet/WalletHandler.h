#pragma once

#include "velmora/platform/core/Error.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"
#include "velmora/platform/wallet/CurrencyConversionChart.h"
#include "velmora/platform/wallet/WalletRecords.h"

#include <expected>

namespace velmora {

struct ConvertFundsRequest {
	std::string sourceCurrencyType;
	std::string destinationCurrencyType;
	std::int64_t destinationCurrencyAmount = 0;
	std::string reason;

	void List(Members& m);
};

struct WalletConfig {
	OrderedMap<std::string, WalletCurrency> currencyTypes;
	std::vector<CurrencyConversionRate> conversionRates;

	void List(Members& m) { m("currencyTypes", currencyTypes)("conversionRates", conversionRates); }
};

struct WalletInitializationData {
	WalletBalance walletBalance;
	WalletConfig walletConfig;
};

// The REST client of the wallet service. The player is identified by the platform headers.
class WalletHandler : public Owned {
public:
	template<class T>
	using Request = Task<std::expected<T, Error>>;

	explicit WalletHandler(std::shared_ptr<IPlatformNetworkingInternal> networkClient);

	Request<WalletInitializationData> Initialize();
	Request<WalletBalance> GetWalletBalance();
	Request<std::vector<CurrencyConversionRate>> GetConversionRates();
	Request<WalletBalance> DeductFunds(const TransactionParams& transactionParams);
	Request<WalletBalance> ConvertFunds(const ConvertFundsRequest& request);
	// For testing. Production services reject it.
	Request<WalletBalance> AddFunds(const TransactionParams& transactionParams);

private:
	template<class Response>
	Request<Response> Send(HTTPMethod method, std::string route, RequestBody body = {});
	Request<WalletBalance> SendForBalance(HTTPMethod method, std::string route, RequestBody body = {});

	std::shared_ptr<IPlatformNetworkingInternal> networkClient;
	std::string baseUrl;
};

} // namespace velmora
