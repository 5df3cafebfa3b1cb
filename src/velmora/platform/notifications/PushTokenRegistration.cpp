#include "velmora/platform/notifications/PushTokenRegistration.h"

#include "velmora/base/records/Record.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/phone/LocalNotifications.h"
#include "velmora/engine/phone/PushToken.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/identity/IPlatformPlayer.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/networking/PercentEncoding.h"
#include "velmora/platform/core/networking/PlatformServiceHosts.h"
#include "velmora/platform/device/IPlatformDeviceInfo.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/device/ITrackingTransparency.h"

namespace velmora {

namespace {

struct RegisterTokenRequest {
	std::string userId{};
	std::string token{};
	std::string locale{};
	std::string region{};
	std::string timezone{};
	std::string buildNumber{};
	std::string adid{};

	void List(Members& m) {
		m("user_id", userId)("token", token)("locale", locale);
		m("region", region)("tz", timezone)("build_n", buildNumber);
		m("adid", adid);
	}
};

const char* NotifierOf(PlatformType platform) {
	if (platform == PlatformType::Android) return "gcm";
	return platform == PlatformType::iOS ? "apns" : "unknown";
}

} // namespace

PushTokenRegistration::PushTokenRegistration(const IVelmoraPlatform& platform,
	std::shared_ptr<IPlatformNetworkingInternal> networking, std::shared_ptr<IPlatformLogger> logger)
	: identification(platform.identification),
	  deviceInfo(platform.deviceInfo),
	  trackingTransparency(platform.trackingTransparency),
	  networking(std::move(networking)),
	  logger(std::move(logger)) {}

void PushTokenRegistration::Start(IPlatformAccountManagerInternal& accountManager) {
	if (accountManager.authenticationStatus() == AuthenticationStatus::Authenticated) authenticated.TrySet();
	disposables.Add(accountManager.onAuthenticated().Bind(this, [this] { authenticated.TrySet(); }));
	disposables.Add(IPushToken::Current().received().Bind(
		this, [this](const std::string& token) { OnTokenRetrieved(token).Forget(); }));
	if (ILocalNotifications::Current().permission() == NotificationPermission::Granted) IPushToken::Current().Refresh();
}

void PushTokenRegistration::Dispose() {
	disposables.Dispose();
	authenticated.TryCancel();
}

Task<> PushTokenRegistration::OnTokenRetrieved(std::string token) {
	if (IsBlank(token)) co_return logger->LogWarning("Device token is empty, aborting token register");
	logger->LogDebug("Device token retrieved");
	const RegionInfo region = deviceInfo->region();
	const RegisterTokenRequest request{identification->player()->accountId(), token, region.languageCode,
		region.countryCode, region.timeZoneOffset, identification->gameBuildNumber(),
		trackingTransparency->advertisementId()};
	co_await authenticated;
	const std::string url = RegistrationUrl();
	const auto response = co_await networking->SendRequestAsync<JsonValue>({.method = HTTPMethod::Post,
		.url = url,
		.body = request,
		.resource = url,
		.repetition = Repetition::IsHarmless});
	if (response.statusCode != 200 || IsWebPage(response))
		logger->LogError(FailureOfStatus(response), "Error registering device token");
}

std::string PushTokenRegistration::RegistrationUrl() const {
	std::string gameId = identification->tenantId();
	std::ranges::replace(gameId, ':', '_');
	return PlatformServiceHosts::UrlFromSettings(&PlatformServiceHosts::pushApiHost) + "/apps/" + PathSegment(gameId) +
		"/notifiers/" + NotifierOf(deviceInfo->system().platform) + "/device";
}

} // namespace velmora
