#include "velmora/platform/metagame/MetagameClient.h"

#include "velmora/base/time/SystemClock.h"
#include "velmora/platform/account/IPlayerAccount.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/device/IPlatformDeviceInfo.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/telemetry/IPlatformMetrics.h"

namespace velmora {

namespace {

constexpr const char* SecurityTokenKey = "securityToken";

MetagameError CreateMetagameError(const KorvaneError& error) {
	MetagameError converted{error.code, error.msg};
	for (const auto& [key, value] : error.metadata) converted.metadata.Set(key, value);
	return converted;
}

} // namespace

std::string ToSnakeCase(std::string_view text) {
	std::string result;
	for (const char letter : text) {
		const bool isCapital = letter >= 'A' && letter <= 'Z';
		if (isCapital && !result.empty()) result += '_';
		result += isCapital ? static_cast<char>(letter - 'A' + 'a') : letter;
	}
	return result;
}

MetagameClient::MetagameClient(const MetagameClientOptions& options, const IPlatformDeviceInfo& deviceInfo,
	const IPlatformIdentification& identification, std::shared_ptr<IPlatformLogger> logger,
	std::shared_ptr<IHistogram> requestDurationHistogram)
	: client(KorvaneClient::Create({options.enableReconnect, options.certificateName, options.connectionTimeout})),
	  logger(std::move(logger)),
	  host(options.host),
	  port(options.port),
	  connectionRetries(options.connectionRetries),
	  handshakeOptions(
		  options.handshakeParameters ? options.handshakeParameters : std::make_shared<HandshakeParameters>()),
	  requestDurationHistogram(std::move(requestDurationHistogram)) {
	client->SetSerializerFactory(std::make_shared<SerializerFactory>(&ToSnakeCase));
	handshakeOptions->Set("fiu", identification.deviceId());
	handshakeOptions->Set("bundleId", identification.bundleId());
	handshakeOptions->Set("deviceType", deviceInfo.model());
	handshakeOptions->Set("language", deviceInfo.region().languageCode);
	handshakeOptions->Set("osVersion", deviceInfo.system().version);
	handshakeOptions->Set("region", deviceInfo.region().countryCode);
}

void MetagameClient::Connect() {
	RehydrateHandshakeParameters();
	StartAttempts(false);
}

void MetagameClient::Reconnect() { StartAttempts(true); }

void MetagameClient::Disconnect() {
	logger->LogDebug("[MetagameConnection] Will disconnect");
	stateSubscription.Dispose();
	if (client) client->Disconnect();
}

void MetagameClient::ForceDisconnect() {
	logger->LogDebug("[MetagameConnection] Will disconnect forcefully.");
	if (client) client->Disconnect();
}

void MetagameClient::Destroy() {
	ClearCallbacks();
	stateSubscription.Dispose();
	if (const auto destroyed = std::exchange(client, nullptr)) destroyed->Dispose();
}

void MetagameClient::Request(
	const std::string& route, const Payload& parameters, Payload response, ResponseCallback callback) {
	const auto sender = client; // keeps the client alive, since the callback may destroy this object
	if (!sender) throw InvalidOperationException("invalid client");
	const auto finish = [histogram = requestDurationHistogram, stopwatch = Stopwatch(), route, callback](
							const std::optional<MetagameError>& error) {
		const double milliseconds = stopwatch.seconds() * 1000;
		if (histogram && milliseconds > 0)
			histogram->Observe(milliseconds, {{"route", route}, {"success", error ? "false" : "true"}});
		callback(error);
	};
	sender->Request(
		route, parameters, std::move(response), [finish] { finish({}); },
		[finish](const KorvaneError& error) { finish(CreateMetagameError(error)); });
}

void MetagameClient::Subscribe(const std::string& route, PushHandler handler) {
	if (client) client->OnRoute(route, std::move(handler));
}

void MetagameClient::Unsubscribe(const std::string& route) {
	if (client) client->OffRoute(route);
}

void MetagameClient::RehydrateHandshakeParameters() {
	if (!account) {
		return logger->LogWarning("[MetagameConnection] Account was not set on MetagameClient so authentication "
								  "handshake parameters will not be sent.");
	}
	handshakeOptions->Set("tenantID", account->tenantId());
	handshakeOptions->Set("accountID", account->id());
	handshakeOptions->Set(SecurityTokenKey, account->securityToken());
}

void MetagameClient::StartAttempts(bool asReconnection) {
	if (!client) throw InvalidOperationException("invalid client");
	isReconnecting = asReconnection;
	remainingAttempts = connectionRetries + 1;
	stateSubscription.Dispose(); // otherwise a second Connect would duplicate all notifications
	stateSubscription.Add(client->netWorkStateChangedEvent().Bind(this, &MetagameClient::OnNetworkStateChanged));
	Attempt();
}

void MetagameClient::Attempt() {
	--remainingAttempts;
	if (!isReconnecting) LogAttempt();
	client->Connect(host, port, *handshakeOptions);
}

void MetagameClient::LogAttempt() const {
	LogFields fields;
	for (const auto& [key, value] : *handshakeOptions) {
		if (key != SecurityTokenKey) fields[key] = value;
	}
	logger->LogDebug("[MetagameConnection] Will connect to host '{0}' on port '{1}'.", fields, {host, port});
}

void MetagameClient::OnNetworkStateChanged(const NetworkStateChange& change) {
	logger->LogDebug(isReconnecting ? "[MetagameConnection] (on reconnect) observed change to network state '{0}'."
									: "[MetagameConnection] (on connect) observed change to network state '{0}'.",
		{}, {ToText(change.state)});
	// Status changes arrive one frame late. If the client is already connecting again, only the new attempt matters.
	if (client->state() == KorvaneClientState::Connecting) return;
	switch (change.state) {
	case KorvaneNetWorkState::Connected: break;
	case KorvaneNetWorkState::FailToConnect:
		if (!IsClosed()) return;
		if (remainingAttempts > 0) return Attempt();
		stateSubscription.Dispose();
		break;
	case KorvaneNetWorkState::Disconnected:
	case KorvaneNetWorkState::Kicked:
		if (!IsClosed()) return;
		stateSubscription.Dispose();
		break;
	default: return;
	}
	NotifyStatus(change);
}

void MetagameClient::NotifyStatus(const NetworkStateChange& change) const {
	const auto handler = statusHandler.lock();
	if (!handler) return;
	switch (change.state) {
	case KorvaneNetWorkState::Connected: return isReconnecting ? handler->OnReconnected() : handler->OnConnected();
	case KorvaneNetWorkState::FailToConnect: return handler->OnFailedToConnect(change.error.value_or(NetworkError()));
	case KorvaneNetWorkState::Kicked: return handler->OnKicked();
	default: return handler->OnDisconnected(change.error);
	}
}

bool MetagameClient::IsClosed() const {
	const KorvaneClientState state = client->state();
	return state == KorvaneClientState::Inited || state == KorvaneClientState::Disconnecting;
}

} // namespace velmora
