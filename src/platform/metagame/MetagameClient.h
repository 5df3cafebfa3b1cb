#pragma once

#include "base/events/Disposables.h"
#include "platform/connection/MetagameConnectionOptions.h"
#include "platform/korvane/KorvaneClient.h"
#include "platform/metagame/IMetagameClientStatusHandler.h"
#include "platform/metagame/MetagameError.h"

namespace Velmora {

class IHistogram;
class IPlatformDeviceInfo;
class IPlatformIdentification;
class IPlatformLogger;
class IPlayerAccount;

// The naming policy of the game server. Every later capital gets an underscore of its own: userID is user_i_d.
std::string ToSnakeCase(std::string_view text);

// The platform's use of a KorvaneClient. It fills the handshake with device and player, repeats a failed connection
// attempt at once, turns network states into status notifications and measures how long requests take. Everything
// happens on the main thread.
class MetagameClient : public Owned {
public:
	// Without an error, the response has been filled.
	using ResponseCallback = std::function<void(const std::optional<MetagameError>& error)>;

	MetagameClient(const MetagameClientOptions& options, const IPlatformDeviceInfo& deviceInfo,
		const IPlatformIdentification& identification, std::shared_ptr<IPlatformLogger> logger,
		std::shared_ptr<IHistogram> requestDurationHistogram);

	void SetStatusHandler(std::weak_ptr<IMetagameClientStatusHandler> handler) { statusHandler = std::move(handler); }
	void ClearCallbacks() { statusHandler.reset(); }
	void SetAccount(std::shared_ptr<IPlayerAccount> value) { account = std::move(value); }

	bool IsConnected() const { return client && client->state() == KorvaneClientState::Connected; }
	bool IsDisconnected() const { return !IsConnected(); }
	void Connect();
	// With the handshake as it stands; a success is reported as a reconnection.
	void Reconnect();
	// Only the forced one is reported to the status handler.
	void Disconnect();
	void ForceDisconnect();
	void Destroy();

	// The callback may run before this returns.
	void Request(const std::string& route, const Payload& parameters, Payload response, ResponseCallback callback);
	void Subscribe(const std::string& route, PushHandler handler);
	void Unsubscribe(const std::string& route);

private:
	void RehydrateHandshakeParameters();
	void StartAttempts(bool asReconnection);
	void Attempt();
	void LogAttempt() const;
	void OnNetworkStateChanged(const NetworkStateChange& change);
	void NotifyStatus(const NetworkStateChange& change) const;
	bool IsClosed() const;

	std::shared_ptr<KorvaneClient> client; // empty once destroyed
	const std::shared_ptr<IPlatformLogger> logger;
	const std::string host;
	const std::int32_t port;
	const std::int32_t connectionRetries;
	const std::shared_ptr<HandshakeParameters> handshakeOptions; // the host's own map
	const std::shared_ptr<IHistogram> requestDurationHistogram;
	std::shared_ptr<IPlayerAccount> account;
	std::weak_ptr<IMetagameClientStatusHandler> statusHandler;
	Disposables stateSubscription;
	std::int32_t remainingAttempts = 0;
	bool isReconnecting = false;
};

} // namespace Velmora
