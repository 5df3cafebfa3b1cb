#pragma once

#include "velmora/base/records/Members.h"

#include <string>
#include <string_view>

namespace velmora {

// The host names of the platform's services, without scheme, port or path. They come from the section "ServiceHosts" of
// PlatformSettings.
struct PlatformServiceHosts {
	static constexpr const char* SDKVersionHeader = "Velmora-Platform-SDK-Version";
	static constexpr const char* BundleIdHeader = "Velmora-Platform-Bundle-Id";
	static constexpr const char* TenantIdHeader = "Velmora-Platform-Tenant-Id";
	static constexpr const char* PlayerIdHeader = "Velmora-Platform-Player-Id";
	static constexpr const char* RuntimePlatformHeader = "Velmora-Platform-Runtime-Platform";
	static constexpr const char* PlayerTokenHeader = "Velmora-Platform-Player-Token";

	std::string analyticsHost;
	std::string audienceHost;
	std::string authenticationHost;
	std::string chatAuthHost;
	std::string chatBrokerHost;
	std::string chatHistoryHost;
	std::string clanRecommendationHost;
	std::string clansHost;
	std::string cloudSaveHost;
	std::string configurationHost;
	std::string deepLinkHost;
	std::string friendsHost;
	std::string leaderboardsHost;
	std::string mailboxHost;
	std::string playerJourneyHost;
	std::string playtestHost;
	std::string pushApiHost;
	std::string storeHost;
	std::string telemetryHost;
	std::string userReportHost;
	std::string walletHost;
	// Used for all hosts. Only local test servers need other values.
	std::string scheme = "https";
	std::int32_t port = 0; // 0: the scheme's default

	void List(Members& m);

	// Throws a FormatException when a host is given as URL.
	static PlatformServiceHosts FromSettings();
	// The base URL of a service, such as "https://saves.example.com". Empty when no host is set; requests to it fail at
	// once.
	std::string UrlOf(const std::string& host) const;
	static std::string UrlFromSettings(std::string PlatformServiceHosts::* host);
	// Whether platform headers are sent to this host by default.
	bool Contains(std::string_view host) const;
	static bool IsPlatformHeader(std::string_view name);
};

} // namespace velmora
