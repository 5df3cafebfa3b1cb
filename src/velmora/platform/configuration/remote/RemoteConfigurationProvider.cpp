#include "velmora/platform/configuration/remote/RemoteConfigurationProvider.h"

#include "velmora/platform/attribution/ISingular.h"
#include "velmora/platform/configuration/remote/ConfigurationApiException.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"
#include "velmora/platform/core/networking/PercentEncoding.h"
#include "velmora/platform/device/IPlatformDeviceInfo.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/device/InstallInfo.h"

namespace velmora::Configuration {

namespace {

using enum ConfigurationErrorType;

constexpr ConfigSource Source = ConfigSource::Remote;
constexpr const char* ConfigurationGetRoute = "/v1/configurations";

std::optional<std::string> IfKnown(std::string value) {
	return value.empty() ? std::nullopt : std::optional(std::move(value));
}

// Values such as GPU or campaign names are not ours: an unescaped "&" in one would add another filter.
HttpFields Encoded(const HttpFields& query) {
	const auto isPlain = [](char character) { return !std::string_view("%&+=#;").contains(character); };
	HttpFields encoded;
	for (const auto& [name, values] : query.entries()) {
		for (const std::string& value : values)
			encoded.Add(PercentEncoded(name, isPlain), PercentEncoded(value, isPlain));
	}
	return encoded;
}

// Empty when the response holds configurations.
std::optional<ErrorMetadata> ErrorOf(
	const PlatformNetworkResponse<GetScopesApiResponse>& reply, const std::string& scope) {
	if (reply.error) {
		const bool hasBody = !reply.rawData.empty();
		const std::string detail = hasBody
			? ConfigurationApiException::FromPlatformNetworkResponse(reply).ToText()
			: "No RawData available, probably internet isn't reachable: " + reply.error->message;
		return SourceError(Source, hasBody ? RemoteRequestFailed : InternetNotReachable,
			"Request Failed. Exception: " + detail, scope);
	}
	if (reply.deserializationException) {
		return SourceError(Source, DeserializationFailedOnRemote,
			"Deserialization Failed: " + TextOf(reply.deserializationException), scope);
	}
	if (reply.data && reply.data->configurations) return std::nullopt;
	return SourceError(Source, RemoteBadResponse, "No Configurations were found on getConfigurations response.", scope);
}

} // namespace

RemoteConfigurationProvider::RemoteConfigurationProvider(
	Services services, PlatformEnvironment environment, std::string baseUrl)
	: services(std::move(services)), environment(environment), baseUrl(std::move(baseUrl)) {}

Task<GetScopesResponse> RemoteConfigurationProvider::GetScopes(
	std::vector<std::string> scopes, GetScopesArguments args) {
	if (scopes.empty()) co_return NoScopesResponse(Source);
	if (baseUrl.empty() || !connectionManager.IsNetworkReachable())
		co_return GetScopesResponse(SourceError(Source, InternetNotReachable, "Internet not reachable"));
	HttpFields query = GetAppFilters(args.appFilters);
	for (const std::string& scope : scopes) {
		if (!IsBlank(scope)) query.Add("configurationScopes", scope);
	}
	const auto reply = co_await services.networking->SendRequestAsync<GetScopesApiResponse>(
		HTTPMethod::Get, baseUrl + ConfigurationGetRoute, {}, {}, Encoded(query));
	co_return ReadResponse(scopes, reply);
}

HttpFields RemoteConfigurationProvider::PlatformFilters() const {
	const IPlatformIdentification& identification = *services.identification;
	const RegionInfo region = services.deviceInfo->region();
	const SystemInfo system = services.deviceInfo->system();
	HttpFields filters{
		{"project", identification.projectId()},
		{"environment", ToLowercaseString(environment)},
		{"tenantId", identification.tenantId()},
		{"playerId", identification.player()->accountId()},
		{"deviceModel", services.deviceInfo->model()},
		{"region", region.countryCode},
		{"deviceLanguage", region.languageCode},
		{"gameVersion", identification.gameVersion()},
		{"osVersion", system.version},
		{"buildNumber", identification.gameBuildNumber()},
		{"sessionCount", std::to_string(identification.sessionCount())},
		{"activateDateTimestamp", std::to_string(identification.firstInstall().gameInstallTimestamp)},
		{"fiu", identification.deviceId()},
		{"platformType", "PLATFORM_TYPE_DEVICE"},
		{"systemMemorySize", std::to_string(system.totalMemorySize)},
		{"gpuName", system.gpuName},
		{"platform", "android"},
	};
	if (const auto& attribution = services.attribution) {
		filters.Add("attributionSource", IfKnown(attribution->attributionSource()));
		filters.Add("attributionCampaign", IfKnown(attribution->attributionCampaign()));
		filters.Add("attributionCreative", IfKnown(attribution->attributionCreative()));
	}
	return filters;
}

HttpFields RemoteConfigurationProvider::GetAppFilters(const HttpFields& appFilters) const {
	const HttpFields platformFilters = PlatformFilters();
	HttpFields filters;
	for (const auto& [name, values] : platformFilters.entries())
		filters.Add(name, (appFilters.Find(name) ? appFilters : platformFilters).Get(name));
	for (const auto& [name, values] : appFilters.entries()) {
		if (!platformFilters.Find(name)) filters.Add(name, appFilters.Get(name));
	}
	return filters;
}

GetScopesResponse RemoteConfigurationProvider::ReadResponse(
	const std::vector<std::string>& scopes, const PlatformNetworkResponse<GetScopesApiResponse>& reply) const {
	if (auto error = ErrorOf(reply, scopes.size() == 1 ? scopes.front() : ConfigurationConstants::UnspecifiedScope))
		return GetScopesResponse(std::move(*error));
	const std::int64_t now = ConfigurationTimestamp();
	GetScopesResponse response;
	for (const std::string& scope : scopes) {
		// Anything but an object is refused, since it would hide and then overwrite the valid copy in the disk cache.
		if (const JsonValue* json = reply.data->configurations->Find(scope); json && json->IsObject()) {
			services.logger->LogInfo(SourceMessage(Source, "Got scope '" + scope + "' from remote"));
			response.SetScope({scope, *json, Source, now});
		} else {
			response.SetError(SourceError(Source, ScopeNotFoundOnRemote,
				"Scope not found on getConfigurations response: '" + scope + "'", scope));
		}
	}
	return response;
}

} // namespace velmora::Configuration
