#include "velmora/platform/account/providers/GooglePlayGamesTokenExchanger.h"

#include "velmora/platform/account/AuthenticationRecords.h"
#include "velmora/platform/account/AuthenticationRoutes.h"
#include "velmora/platform/account/ProviderType.h"
#include "velmora/platform/account/ResponseError.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"
#include "velmora/platform/device/IPlatformIdentification.h"

namespace velmora {

void GooglePlayGamesTokenExchanger::ExchangeToken(
	const std::string& authCode, Callback<ExchangedTokenPayload> success, Callback<PlatformAccountError> failure) {
	JsonValue body;
	body["tenant_id"] = identification->tenantId();
	body["code"] = authCode;
	body["provider"] = ProviderTypes::ToCanonicalString(ProviderType::GooglePlayGames);
	networkClient->SendRequest<ExchangeTokenResponse>(HTTPMethod::Post, AuthenticationRoutes::ExchangeToken(), {}, body,
		{}, {}, [success, failure](const PlatformNetworkResponse<ExchangeTokenResponse>& response) {
			if (const auto error = ErrorOf(response)) return Answer(failure, *error);
			Answer(success, {response.data->token, response.data->accessToken, response.data->metadata});
		});
}

} // namespace velmora
