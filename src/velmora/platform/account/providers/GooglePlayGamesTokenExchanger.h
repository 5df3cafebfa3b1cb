#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/json/Json.h"
#include "velmora/platform/account/AccountErrors.h"
#include "velmora/platform/core/Callback.h"

#include <optional>

namespace velmora {

class IPlatformIdentification;
class IPlatformLogger;
class IPlatformNetworkingInternal;

struct ExchangedTokenPayload {
	std::string token;
	std::string accessToken;
	std::optional<OrderedMap<std::string, JsonValue>> metadata;
};

class IGooglePlayGamesTokenExchanger {
public:
	virtual ~IGooglePlayGamesTokenExchanger() = default;
	virtual void ExchangeToken(const std::string& authCode, Callback<ExchangedTokenPayload> success,
		Callback<PlatformAccountError> failure) = 0;
};

// Exchanges an authorization code of Google Play Games for tokens, through the authentication service.
class GooglePlayGamesTokenExchanger : public IGooglePlayGamesTokenExchanger {
public:
	GooglePlayGamesTokenExchanger(std::shared_ptr<IPlatformNetworkingInternal> networkClient,
		std::shared_ptr<IPlatformIdentification> identification)
		: networkClient(std::move(networkClient)), identification(std::move(identification)) {}

	void ExchangeToken(const std::string& authCode, Callback<ExchangedTokenPayload> success,
		Callback<PlatformAccountError> failure) override;

private:
	const std::shared_ptr<IPlatformNetworkingInternal> networkClient;
	const std::shared_ptr<IPlatformIdentification> identification;
};

} // namespace velmora
