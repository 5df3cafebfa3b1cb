/*
 * Works out which hosts and base URLs the chat uses. Resolve starts from the addresses of the
 * environment and lays the custom server's values over them.
 */
#include "velmora/platform/chat/internal/ChatEndpoints.h"

#include "velmora/platform/core/PlatformSettings.h"
#include "velmora/platform/core/networking/PlatformServiceHosts.h"

namespace velmora {

namespace {

struct StagingHosts {
	std::string broker;
	std::string history;
	std::string auth;

	void List(Members& m) { m("StagingBroker", broker)("StagingHistory", history)("StagingAuth", auth); }
};

// Leaves the port alone, so it keeps CustomServer::DefaultPort unless a custom server is given.
ChatEndpoints EndpointsOf(PlatformEnvironment environment) {
	if (environment != PlatformEnvironment::Production) {
		const auto staging = PlatformSettings::Current().Section<StagingHosts>("Chat");
		return {.host = staging.broker, .historyBaseUrl = staging.history, .chatAuthBaseUrl = staging.auth};
	}
	const auto hosts = PlatformServiceHosts::FromSettings();
	return {.host = hosts.chatBrokerHost,
		.historyBaseUrl = hosts.UrlOf(hosts.chatHistoryHost),
		.chatAuthBaseUrl = hosts.UrlOf(hosts.chatAuthHost)};
}

} // namespace

ChatEndpoints ChatEndpoints::Resolve(PlatformEnvironment environment, const std::optional<CustomServer>& custom) {
	ChatEndpoints endpoints = EndpointsOf(environment);
	if (!custom) return endpoints;
	// The port is taken over in any case, the addresses only if they are not empty. A custom
	// server with just a host and a port keeps the environment's history and auth addresses.
	endpoints.port = custom->port;
	if (!custom->host.empty()) endpoints.host = custom->host;
	if (!custom->historyBaseUrl.empty()) endpoints.historyBaseUrl = custom->historyBaseUrl;
	if (!custom->chatAuthBaseUrl.empty()) endpoints.chatAuthBaseUrl = custom->chatAuthBaseUrl;
	return endpoints;
}

std::string EnsureHttps(const std::string& address) {
	const std::string lower = ToLower(address);
	if (address.empty() || lower.starts_with("http://") || lower.starts_with("https://")) return address;
	return "https://" + address;
}

} // namespace velmora
