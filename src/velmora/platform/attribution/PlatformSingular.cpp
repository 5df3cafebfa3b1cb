/*
 * Connects the platform to the attribution SDK. The constructor chooses the keys, requests the ids
 * of other SDKs, loads the stored attribution, binds the SDK's events and then starts it. The
 * requested ids come in through callbacks, and each ends as a global property followed by one
 * analytics event and one SDK event. Attribution data from the SDK goes to the attribution member,
 * and links go to the handlers set by the game. After Dispose, isDisposed stops the id callbacks.
 */
#include "velmora/platform/attribution/PlatformSingular.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/phone/Attribution.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/platform/account/facebook/IFacebook.h"
#include "velmora/platform/core/Callback.h"
#include "velmora/platform/core/PlatformService.h"
#include "velmora/platform/core/PlatformSettings.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/device/InstallInfo.h"

namespace velmora {

namespace {

// The SDK's secrets, from PlatformSettings. Never log them.
struct SingularKeys {
	std::string productionKey;
	std::string productionSecret;
	std::string developmentKey; // for all environments except production
	std::string developmentSecret;

	void List(Members& m) {
		m("ProductionKey", productionKey)("ProductionSecret", productionSecret);
		m("DevelopmentKey", developmentKey)("DevelopmentSecret", developmentSecret);
	}
};

AttributionSettings SettingsFor(PlatformEnvironment environment) {
	const auto keys = PlatformSettings::Current().Section<SingularKeys>("Singular");
	const bool isProduction = environment == PlatformEnvironment::Production;
	AttributionSettings settings;
	settings.key = isProduction ? keys.productionKey : keys.developmentKey;
	settings.secret = isProduction ? keys.productionSecret : keys.developmentSecret;
	return settings;
}

// Makes a missing id visible in the log.
std::string OrNull(const std::string& id) { return id.empty() ? "null" : id; }

} // namespace

PlatformSingular::PlatformSingular(IPlatformIdentification& identification,
	const std::shared_ptr<IPlatformLogger>& logger, IFacebookInternal& facebookManager,
	SingularAnalytics singularAnalytics)
	: singularAnalytics(singularAnalytics),
	  logger(logger->WithPrefix(PlatformServices::LogPrefix(PlatformService::Singular))),
	  sdk(IAttribution::CurrentShared()),
	  attribution(logger, singularAnalytics) {
	AttributionSettings settings = SettingsFor(identification.environment());
	// The app id has to be in the settings before the SDK starts. Without a valid one, Facebook is
	// not initialized from here and its ConfigureFBAnon event is not sent.
	if (const FacebookSettings facebook = facebookManager.GetFacebookSettings(); facebook.isValidAppId) {
		settings.socialAppId = facebook.appId;
		facebookManager.Init(WhileAlive(this, [this] { SendFacebookAnonIdEvent(); }));
	}
	RequestAppInstanceId();
	ConfigureIdentifiers(identification, settings);
}

void PlatformSingular::Dispose() {
	// The id callbacks are not among the disposables, so this flag is what stops them. The SDK is
	// shared and is not shut down here.
	isDisposed = true;
	disposables.Dispose();
}

void PlatformSingular::ConfigureIdentifiers(
	IPlatformIdentification& identification, const AttributionSettings& settings) {
	// Loaded before the handlers are bound, so that new data is compared with the stored
	// attribution. In the opposite order, old values could replace newly received ones.
	attribution.LoadFromPrefs();
	InitializeHandlers();
	// Set before the start, so that the SDK's first request includes them.
	SetGlobalProperty("iu", identification.currentInstall().gameInstallId, true);
	SetGlobalProperty("fiu", identification.deviceId(), true);
	// Sent even when the key is empty and the SDK is not started.
	singularAnalytics.SendInitializeEvent();
	if (!settings.key.empty()) sdk->Start(settings);
	// The binding below reports later changes only, so the current player is set directly.
	SetCustomUserId(identification.player());
	disposables.Add(identification.playerUpdated().Bind(this, &PlatformSingular::SetCustomUserId));
	logger->LogInfo("Initialized.");
}

void PlatformSingular::InitializeHandlers() {
	// The link handlers are looked up when a link arrives, not when the events are bound. The game
	// can therefore set or replace them after construction.
	disposables.Add({
		sdk->dataReceived().Bind(this, [this](const JsonValue& data) { attribution.OnDataReceived(data); }),
		sdk->deviceIdReceived().Bind(
			this, [this](const std::string& sdid) { logger->LogInfo("Singular Device ID (SDID): " + sdid); }),
		sdk->linkResolved().Bind(this, [this](const AttributionLink& link) { Answer(linkHandler, link); }),
		sdk->deferredLinkReceived().Bind(this, [this](const std::string& deepLink) { Answer(ddlHandler, deepLink); }),
	});
}

void PlatformSingular::SetCustomUserId(const std::shared_ptr<IPlatformPlayer>& player) {
	// The id is cleared before each new one, even if both are equal. The player must not be null,
	// since it is dereferenced.
	sdk->SetUserId({});
	sdk->SetUserId(player->accountId());
}

// Ids of other SDKs. Their events are also sent when the id is missing.

std::string PlatformSingular::ReadFacebookAnonId() const {
	// A failure is turned into an empty id, so that SendFacebookAnonIdEvent can continue and still
	// send its events.
	try {
		return sdk->socialAnonymousId();
	} catch (const std::exception& exception) {
		logger->LogWarning("Failed to get Facebook anonymous ID on Android: {0}", {}, {exception.what()});
		return {};
	}
}

void PlatformSingular::SendFacebookAnonIdEvent() {
	// The object can be disposed while it still exists, so being alive is not enough to go on.
	if (isDisposed) return;
	const std::string id = ReadFacebookAnonId();
	logger->LogDebug("Loaded Facebook Anonymous ID: " + OrNull(id));
	// Set before the SDK event below, so that this event already carries the id. An empty id
	// leaves an earlier property untouched.
	if (!id.empty()) SetGlobalProperty("fbAnon", id, true);
	singularAnalytics.SendConfigureFBAnonEvent(id);
	sdk->SendEvent("ConfigureFBAnon");
}

void PlatformSingular::RequestAppInstanceId() {
	const auto send = WhileAlive(this, [this](const std::string& id) { SendAppInstanceIdEvent(id); });
	// The callback may run inside the call or on another thread.
	const auto receive = [send](const std::string& id) { MainThread::Post([send, id] { send(id); }); };
	try {
		sdk->RequestAppInstanceId(receive);
	} catch (const std::exception& exception) {
		logger->LogWarning("Failed to start the app-instance id retrieval: {0}", {}, {exception.what()});
		// No answer can be expected after a failed request. Passing an empty id along the normal
		// path still sends the events, again from a posted task.
		receive({});
	}
}

void PlatformSingular::SendAppInstanceIdEvent(const std::string& appInstanceId) {
	if (isDisposed) return;
	logger->LogDebug("Loaded app-instance id: " + OrNull(appInstanceId));
	if (!appInstanceId.empty()) SetGlobalProperty("appInstanceId", appInstanceId, true);
	singularAnalytics.SendConfigureAppInstanceIdEvent(appInstanceId);
	// Goes straight to the SDK. The public SendEvent would add a second analytics event,
	// singular:Event, to the one sent above.
	sdk->SendEvent("ConfigureAppInstanceId");
}

// Interface for the game

OrderedMap<std::string, std::string> PlatformSingular::GetGlobalProperties() const { return sdk->properties(); }

bool PlatformSingular::SetGlobalProperty(const std::string& key, const std::string& value, bool overrideExisting) {
	return sdk->SetProperty(key, value, overrideExisting);
}

void PlatformSingular::UnsetGlobalProperty(const std::string& key) { sdk->RemoveProperty(key); }

// The ids that this class sets, such as "iu" and "fiu", are properties as well and are cleared
// with the rest.
void PlatformSingular::ClearGlobalProperties() { sdk->ClearProperties(); }

void PlatformSingular::SendEvent(const std::string& name) {
	// Each event is reported twice: SendEvent("levelUp") sends singular:Event with the name
	// levelUp to analytics, and levelUp itself to the SDK.
	singularAnalytics.SendSingularEvent(name);
	sdk->SendEvent(name);
}

void PlatformSingular::SendCustomRevenueEvent(
	const std::string& eventName, const std::string& currency, double amount) {
	singularAnalytics.SendCustomRevenueEvent(eventName, currency, amount);
	sdk->SendRevenue(eventName, currency, amount);
}

} // namespace velmora
