#include "velmora/platform/wallet/WalletHandler.h"

#include "velmora/base/Guid.h"
#include "velmora/base/records/Record.h"
#include "velmora/platform/core/networking/PlatformServiceHosts.h"
#include "velmora/platform/economy/EconomyChanges.h"
#include "velmora/platform/economy/Outcome.h"

namespace velmora {

namespace {

struct BalanceResponse {
	WalletBalance walletBalance;
	void List(Members& m) { m("walletBalance", walletBalance).Required(); }
};

struct InitializeResponse {
	std::string walletConfigJson;
	WalletBalance walletBalance;
	void List(Members& m) { m("walletConfigJson", walletConfigJson)("walletBalance", walletBalance).Required(); }
};

struct GetConversionRatesResponse {
	std::vector<CurrencyConversionRate> conversionRates;
	void List(Members& m) { m("conversionRates", conversionRates).Required(); }
};

template<class Response>
std::expected<Response, Error> Read(const PlatformNetworkResponse<Response>& response) {
	return RecordOf(response, "NetworkResponseError", {{"deserializationException", ""}});
}

std::optional<WalletConfig> ReadConfig(const std::string& json) {
	try {
		return FromJson<std::optional<WalletConfig>>(json);
	} catch (const JsonException&) {
		return std::nullopt;
	}
}

} // namespace

void ConvertFundsRequest::List(Members& m) {
	m("sourceCurrencyType", sourceCurrencyType)("destinationCurrencyType", destinationCurrencyType);
	m("destinationCurrencyAmount", destinationCurrencyAmount)("reason", reason);
}

WalletHandler::WalletHandler(std::shared_ptr<IPlatformNetworkingInternal> networkClient)
	: networkClient(std::move(networkClient)),
	  baseUrl(PlatformServiceHosts::UrlFromSettings(&PlatformServiceHosts::walletHost)) {}

template<class Response>
WalletHandler::Request<Response> WalletHandler::Send(HTTPMethod method, std::string route, RequestBody body) {
	const auto response = co_await networkClient->SendRequestAsync<Response>(method, baseUrl + route, {}, body);
	co_return Read(response);
}

WalletHandler::Request<WalletBalance> WalletHandler::SendForBalance(
	HTTPMethod method, std::string route, RequestBody body) {
	const bool isChange = method != HTTPMethod::Get;
	const auto response = co_await networkClient->SendRequestAsync<BalanceResponse>({.method = method,
		.url = baseUrl + route,
		.body = body,
		.resource = isChange ? EconomyChanges::Wallet + Guid::New().ToText() : "",
		.shows = isChange ? "" : EconomyChanges::Any});
	const auto record = Read(response);
	if (!record) co_return std::unexpected(record.error());
	co_return record->walletBalance;
}

WalletHandler::Request<WalletInitializationData> WalletHandler::Initialize() {
	const auto response = co_await Send<InitializeResponse>(HTTPMethod::Get, "/v1/wallet/init");
	if (!response) co_return std::unexpected(response.error());
	if (auto config = ReadConfig(response->walletConfigJson))
		co_return WalletInitializationData{response->walletBalance, std::move(*config)};
	co_return std::unexpected(Error("ResponseError", "failed to deserialize wallet config JSON",
		{{"statusCode", 500}, {"response", {}}, {"deserializationException", "error wallet config deserialization"}}));
}

WalletHandler::Request<std::vector<CurrencyConversionRate>> WalletHandler::GetConversionRates() {
	const auto response = co_await Send<GetConversionRatesResponse>(HTTPMethod::Get, "/v1/wallet/conversions");
	if (!response) co_return std::unexpected(response.error());
	co_return response->conversionRates;
}

WalletHandler::Request<WalletBalance> WalletHandler::GetWalletBalance() {
	return SendForBalance(HTTPMethod::Get, "/v1/wallet");
}

WalletHandler::Request<WalletBalance> WalletHandler::DeductFunds(const TransactionParams& transactionParams) {
	return SendForBalance(HTTPMethod::Post, "/v1/wallet/deduct", transactionParams);
}

WalletHandler::Request<WalletBalance> WalletHandler::ConvertFunds(const ConvertFundsRequest& request) {
	return SendForBalance(HTTPMethod::Post, "/v1/wallet/convert", request);
}

WalletHandler::Request<WalletBalance> WalletHandler::AddFunds(const TransactionParams& transactionParams) {
	return SendForBalance(HTTPMethod::Post, "/v1/wallet/add", transactionParams);
}

} // namespace velmora
