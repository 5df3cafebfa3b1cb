#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/records/Members.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/platform/core/options/PlatformEnvironment.h"

#include <optional>

namespace velmora::DeepLinks {

// Request and response bodies of the deep link service.

using Metadata = OrderedMap<std::string, std::string>;

// `payload` is JSON text. secondsToExpire = 0 means that the link never expires.
struct CreateDeepLinkRequest {
	std::string domain{};
	std::string projectId{};
	std::string environment{};
	std::string accountId{};
	std::string actionId{};
	std::string payload{};
	std::int32_t secondsToExpire{};

	void List(Members& m) {
		m("domain", domain)("platform_project_id", projectId)("platform_environment", environment);
		m("player_account_id", accountId)("action_id", actionId)("payload", payload);
		m("seconds_to_expire", secondsToExpire);
	}
};

// A stored link. expirationTimestamp is Unix time.
struct DeepLinkData {
	std::string shortId{};
	std::string actionId{};
	std::string creatorAccountId{};
	std::string projectId{};
	PlatformEnvironment environment{};
	std::string domain{};
	std::string payloadString{};
	std::string shortLink{};
	std::int32_t expirationTimestamp{};

	void List(Members& m) {
		m("short_id", shortId)("action_id", actionId)("creator_account_id", creatorAccountId);
		m("platform_project_id", projectId)("platform_environment", environment)("domain", domain);
		m("payload", payloadString)("short_link", shortLink)("expiration_timestamp", expirationTimestamp);
	}
};

// The ids by which the service recognizes a device across apps.
struct Device {
	std::optional<std::string> platform{};
	std::optional<std::string> gaid{};
	std::optional<std::string> aid{};
	std::optional<std::string> idfa{};
	std::optional<std::string> idfv{};

	void List(Members& m) {
		m("platform", platform)("gaid", gaid)("aid", aid);
		m("idfa", idfa)("idfv", idfv);
	}
};

// `timestamp` is the install date as Unix time in milliseconds.
struct PublicInstallInfo {
	std::string installId{};
	std::string bundleId{};
	std::string appVersion{};
	std::string buildNumber{};
	std::int64_t timestamp{};

	void List(Members& m) {
		m("install_id", installId)("bundle_id", bundleId)("app_version", appVersion);
		m("build_number", buildNumber)("timestamp", timestamp);
	}
};

struct CreateInstallEventRequest {
	std::string tenantId{};
	std::string accountId{};
	Device device{};
	PublicInstallInfo installInfo{};

	void List(Members& m) {
		m("tenant_id", tenantId)("account_id", accountId)("device", device);
		m("client_install_info", installInfo);
	}
};

// A link that promotes another app and attributes installs to the source device.
struct CrossPromoClickLink {
	std::string id{};
	std::string campaignId{};
	std::string targetTenantId{};
	std::string sourceTenantId{};
	Metadata metadata{};
	std::optional<Device> sourceDevice{};
	std::string mmpClickUrl{};
	std::string mmpViewUrl{};
	std::int64_t expiresAt{};
	std::string shortUrl{};

	bool operator==(const CrossPromoClickLink& other) const { return id == other.id; }
	// According to the device's clock. A link that expires in the current second is still valid.
	bool IsExpired() const { return expiresAt < DateTime::UtcNow().unixSeconds(); }
	void List(Members& m) {
		m("id", id)("campaign_id", campaignId)("target_tenant_id", targetTenantId);
		m("source_tenant_id", sourceTenantId)("metadata", metadata)("source_device", sourceDevice);
		m("mmp_click_url", mmpClickUrl)("mmp_view_url", mmpViewUrl)("expires_at", expiresAt);
		m("short_url", shortUrl);
	}
};

// A recorded install, with the click link that led to it, if any.
struct InstallEvent {
	std::string id{};
	std::optional<Device> device{};
	std::optional<PublicInstallInfo> installInfo{};
	std::string tenantId{};
	std::string accountId{};
	std::int64_t timestamp{};
	std::optional<CrossPromoClickLink> sourceCrossPromoClickLink{};

	bool operator==(const InstallEvent& other) const { return id == other.id; }
	void List(Members& m) {
		m("Id", id)("device", device)("client_install_info", installInfo);
		m("tenant_id", tenantId)("account_id", accountId)("timestamp", timestamp);
		m("cross_promo_click_link", sourceCrossPromoClickLink);
	}
};

struct CreateCrossPromoClickLinkRequest {
	std::string campaignId{};
	std::optional<Metadata> metadata{};
	std::int64_t expiresInSeconds{};
	Device sourceDevice{};

	void List(Members& m) {
		m("campaign_id", campaignId)("metadata", metadata)("expires_in_seconds", expiresInSeconds);
		m("source_device", sourceDevice);
	}
};

struct CreateCrossPromoCampaignRequest {
	std::string targetTenantId{};
	std::string sourceTenantId{};
	std::string mmpClickUrl{};
	std::string mmpViewUrl{};
	std::optional<Metadata> metadata{};

	void List(Members& m) {
		m("target_tenant_id", targetTenantId)("source_tenant_id", sourceTenantId)("mmp_click_url", mmpClickUrl);
		m("mmp_view_url", mmpViewUrl)("metadata", metadata);
	}
};

struct CrossPromoCampaign {
	std::string id{};
	std::string targetTenantId{};
	std::string sourceTenantId{};
	std::string mmpClickUrlTemplate{};
	std::string mmpViewUrlTemplate{};
	std::int64_t timestamp{};
	Metadata metadata{};

	bool operator==(const CrossPromoCampaign& other) const { return id == other.id; }
	void List(Members& m) {
		m("id", id)("target_tenant_id", targetTenantId)("source_tenant_id", sourceTenantId);
		m("mmp_click_url_template", mmpClickUrlTemplate)("mmp_view_url_template", mmpViewUrlTemplate)(
			"timestamp", timestamp);
		m("metadata", metadata);
	}
};

} // namespace velmora::DeepLinks
