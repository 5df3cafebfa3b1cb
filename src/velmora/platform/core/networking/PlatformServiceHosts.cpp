#include "velmora/platform/core/networking/PlatformServiceHosts.h"

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/core/PlatformSettings.h"

#include <algorithm>

namespace velmora {

void PlatformServiceHosts::List(Members& m) {
	m("Analytics", analyticsHost)("Audience", audienceHost)("Authentication", authenticationHost);
	m("ChatAuth", chatAuthHost)("ChatBroker", chatBrokerHost)("ChatHistory", chatHistoryHost);
	m("ClanRecommendation", clanRecommendationHost)("Clans", clansHost)("CloudSave", cloudSaveHost);
	m("Configuration", configurationHost)("DeepLink", deepLinkHost)("Friends", friendsHost);
	m("Leaderboards", leaderboardsHost)("Mailbox", mailboxHost)("PlayerJourney", playerJourneyHost);
	m("Playtest", playtestHost)("PushApi", pushApiHost)("Store", storeHost)("Telemetry", telemetryHost);
	m("UserReport", userReportHost)("Wallet", walletHost);
	m("Scheme", scheme)("Port", port);
}

PlatformServiceHosts PlatformServiceHosts::FromSettings() {
	constexpr const char* section = "ServiceHosts";
	auto& settings = PlatformSettings::Current();
	for (const auto& [name, value] : settings.Section<OrderedMap<std::string, JsonValue>>(section)) {
		if (value.IsText() && value.AsText().contains('/'))
			throw FormatException(
				Format("The setting {0}.{1} has to be a host name, not the URL {2}", section, name, value.AsText()));
	}
	return settings.Section<PlatformServiceHosts>(section);
}

std::string PlatformServiceHosts::UrlOf(const std::string& host) const {
	if (host.empty()) return {};
	return scheme + "://" + host + (port == 0 ? "" : ":" + std::to_string(port));
}

std::string PlatformServiceHosts::UrlFromSettings(std::string PlatformServiceHosts::* host) {
	const PlatformServiceHosts hosts = FromSettings();
	return hosts.UrlOf(hosts.*host);
}

bool PlatformServiceHosts::Contains(std::string_view host) const {
	if (host.empty()) return false;
	// Analytics, clan recommendations and telemetry get no platform headers.
	const std::string* const hosts[] = {&audienceHost, &authenticationHost, &chatAuthHost, &chatBrokerHost,
		&chatHistoryHost, &clansHost, &cloudSaveHost, &configurationHost, &deepLinkHost, &friendsHost,
		&leaderboardsHost, &mailboxHost, &playerJourneyHost, &playtestHost, &pushApiHost, &storeHost, &userReportHost,
		&walletHost};
	return std::ranges::any_of(hosts, [host](const std::string* each) { return *each == host; });
}

bool PlatformServiceHosts::IsPlatformHeader(std::string_view name) {
	constexpr std::string_view headers[] = {
		SDKVersionHeader, BundleIdHeader, TenantIdHeader, PlayerIdHeader, RuntimePlatformHeader, PlayerTokenHeader};
	return std::ranges::any_of(headers, [name](std::string_view each) { return EqualsIgnoreCase(each, name); });
}

} // namespace velmora
