#include "velmora/platform/deeplinks/DeepLinkService.h"

#include "velmora/engine/Time.h"
#include "velmora/engine/phone/Links.h"
#include "velmora/platform/account/IPlatformAccountManager.h"
#include "velmora/platform/core/DateExtensions.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/identity/IPlatformPlayer.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/networking/RequestUri.h"
#include "velmora/platform/deeplinks/DescribeDevice.h"
#include "velmora/platform/device/IPlatformDeviceInfo.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/device/ITrackingTransparency.h"
#include "velmora/platform/device/InstallInfo.h"

namespace velmora {

namespace {

constexpr double SecondsOfDoubt = 300;
constexpr char InstallEventSentKey[] = "Platform_DeepLinkService_InstallEventSent";

DeepLink ToDeepLink(const DeepLinks::DeepLinkData& data) {
	return {data.actionId, data.shortId, data.creatorAccountId, data.domain, data.shortLink, data.payloadString,
		data.expirationTimestamp};
}

} // namespace

Task<> IDeepLinkService::Report(
	Task<Result<DeepLink>> creation, Callback<ShortLink> success, Callback<std::string> failure) {
	const Result<DeepLink> link = co_await creation;
	if (!link.IsSuccessful()) co_return Answer(failure, MessageOfFailure(link.exception()));
	Answer(success, {link.value().shortLink, DateTime::FromUnixSeconds(link.value().expirationTimestamp)});
}

DeepLinkService::DeepLinkService(DeepLinkConfig deepLinkConfig, std::shared_ptr<IPlatformLogger> logger,
	std::shared_ptr<DeepLinks::DeepLinkApi> deepLinkApi, const IVelmoraPlatform& platform,
	std::shared_ptr<IPlayerPrefsProvider> playerPrefsProvider)
	: deepLinkConfig(std::move(deepLinkConfig)),
	  logger(logger->WithPrefix("[DeepLink]")),
	  deepLinkApi(std::move(deepLinkApi)),
	  identification(platform.identification),
	  deviceInfo(platform.deviceInfo),
	  trackingTransparency(platform.trackingTransparency),
	  playerPrefsProvider(std::move(playerPrefsProvider)) {}

void DeepLinkService::Start(IPlatformAccountManagerInternal& accountManager) {
	disposables.Add(links->opened().Bind(this, &DeepLinkService::HandleLinks));
	disposables.Add(accountManager.onAuthenticated().Bind(this, &DeepLinkService::HandleLinks));
	disposables.Add(trackingTransparency->onStatusResolved().Bind(
		this, [this](TrackingTransparencyStatus) { ReportInstall().Forget(); }));
	HandleLinks();
}

void DeepLinkService::Dispose() {
	disposables.Dispose();
	retry->Dispose();
}

std::string DeepLinkService::GetShortLinkIdFromUrl(const DeepLinkConfig& config, const std::string& url) {
	if (std::ranges::find(config.domains, RequestUri::HostOf(url)) == config.domains.end()) return {};
	std::string_view path = std::string_view(url).substr(url.find("://") + 3);
	path = path.substr(0, path.find_first_of("?#"));
	while (path.ends_with('/')) path.remove_suffix(1);
	const std::size_t slash = path.rfind('/');
	return slash == std::string_view::npos ? "" : std::string(path.substr(slash + 1));
}

std::string DeepLinkService::ShortIdOf(const std::string& url) const {
	return GetShortLinkIdFromUrl(deepLinkConfig, url);
}

void DeepLinkService::HandleLinks() {
	std::vector<std::string> round;
	for (const std::string& url : links->unhandled()) {
		if (!ShortIdOf(url).empty() && resolving.insert(url).second) round.push_back(url);
	}
	for (const std::string& url : round) ProcessDeepLink(url).Forget();
}

Task<> DeepLinkService::ProcessDeepLink(std::string url) {
	const std::string shortId = ShortIdOf(url);
	const auto data = co_await deepLinkApi->GetDeepLink(shortId);
	const bool isFinal = data.IsSuccessful() || (IsRefusal(data.exception()) && IsRefusedAgain(url));
	// First of all, so that nothing is granted twice.
	if (isFinal) {
		std::erase(links->unhandled(), url);
		firstRefusals.erase(url);
	}
	resolving.erase(url);
	if (resolving.empty()) EndRound();
	if (!data.IsSuccessful()) {
		std::string reason = MessageOfFailure(data.exception());
		reason = reason.substr(0, reason.find(", Body: ")); // which may be a whole web page
		logger->LogWarning("The link {0} cannot be resolved{1}: {2}", {}, {shortId, isFinal ? "" : " yet", reason});
		co_return;
	}
	const DeepLink link = ToDeepLink(data.value());
	sessionLinks.Set(link.actionId, link);
	deepLinks.Set(link);
}

// A gateway may refuse in place of the service, and would cost the player what the link carries. So a refusal counts
// when it is repeated some time later.
bool DeepLinkService::IsRefusedAgain(const std::string& url) {
	const double now = Clock().gameTime;
	return now - firstRefusals.try_emplace(url, now).first->second >= SecondsOfDoubt;
}

// The timer takes two failures in a row for a second attempt, so it hears of all links at once.
void DeepLinkService::EndRound() {
	const bool isOneLeft = std::ranges::any_of(
		links->unhandled(), [this](const std::string& url) { return !ShortIdOf(url).empty(); });
	isOneLeft ? retry->OnFailure() : retry->OnSuccess();
}

void DeepLinkService::ReadSessionLink(const std::string& actionId, const Callback<DeepLink>& read) {
	if (const DeepLink* link = sessionLinks.Find(actionId)) Deliver(*link, read);
}

Token DeepLinkService::SubscribeToLinks(std::string actionId, Callback<DeepLink> read) {
	return deepLinks.Bind(this, [this, actionId, read](const DeepLink& link) {
		if (link.actionId == actionId) Deliver(link, read);
	});
}

void DeepLinkService::Deliver(const DeepLink& link, const Callback<DeepLink>& read) const {
	try {
		read(link);
	} catch (const std::exception& fault) {
		logger->LogDebug(std::string("Failed to deserialize session parameter: ") + fault.what());
	}
}

Task<Result<DeepLink>> DeepLinkService::CreateLink(std::string actionId, std::string payload, LinkOptions options) {
	const std::string domain = options.domain.value_or(deepLinkConfig.defaultDomain().value_or(""));
	if (domain.empty()) co_return FailureWith("Domain can't be null");
	if (actionId.empty()) co_return FailureWith("ActionId can't be null");
	if (payload.empty()) co_return FailureWith("Failed to serialize the payload");
	const auto data = co_await deepLinkApi->CreateDeepLink(
		{domain, identification->projectId(), ToLowercaseString(identification->environment()),
			identification->player()->accountId(), actionId, payload, std::max(options.secondsToExpire, 0)});
	if (data.IsSuccessful()) co_return ToDeepLink(data.value());
	co_return FailureWith("Failed to create the deep link: " + MessageOfFailure(data.exception()));
}

DeepLinks::Device DeepLinkService::DeviceIdentifiers() const {
	return DeepLinks::DescribeDevice(*deviceInfo, *trackingTransparency);
}

Task<> DeepLinkService::ReportInstall() {
	const Result<> sent = co_await SendInstallEvent();
	if (sent.IsSuccessful())
		logger->LogDebug("Install event sent successfully");
	else
		logger->LogError("Failed to send install event: " + MessageOfFailure(sent.exception()));
}

// If it fails, the preference stays unset and the next start tries again.
Task<Result<>> DeepLinkService::SendInstallEvent() {
	if (playerPrefsProvider->GetInt(InstallEventSentKey, -1) == 1) {
		logger->LogDebug("Install event has been sent already");
		logger->LogDebug("Logger event should not be sent in this session");
		co_return Result<>();
	}
	logger->LogDebug("Updating device data information");
	const InstallInfo current = identification->currentInstall();
	const DeepLinks::CreateInstallEventRequest request{identification->tenantId(),
		identification->player()->accountId(), DeviceIdentifiers(),
		{identification->firstInstall().gameInstallId, identification->bundleId(), current.gameVersion,
			current.gameBuildNumber, ToTimestamp(current.gameInstallDate())}};
	logger->LogInfo("Sending install event");
	const auto install = co_await deepLinkApi->CreateInstallEvent(request);
	if (!install.IsSuccessful())
		co_return FailureWith("Failed to send install event: " + MessageOfFailure(install.exception()));
	logger->LogDebug("Install event sent successfully. Response=" + ToJson(install.value(), JsonStyle::Indented));
	playerPrefsProvider->SetInt(InstallEventSentKey, 1);
	playerPrefsProvider->Save();
	installEventSent.Trigger();
	co_return Result<>();
}

Task<Result<>> DeepLinkService::DeleteInstalls() {
	logger->LogDebug("Deleting install events for current device");
	logger->LogInfo("Deleting install events");
	const Result<> deleted = co_await deepLinkApi->DeleteInstalls(DeviceIdentifiers());
	if (deleted.IsSuccessful()) logger->LogDebug("Install events deleted successfully");
	co_return deleted;
}

} // namespace velmora
