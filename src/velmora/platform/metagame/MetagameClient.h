#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/platform/connection/MetagameConnectionOptions.h"
#include "velmora/platform/korvane/KorvaneClient.h"
#include "velmora/platform/metagame/IMetagameClientStatusHandler.h"
#include "velmora/platform/metagame/MetagameError.h"

namespace velmora {

class IHistogram;
class IPlatformDeviceInfo;
class IPlatformIdentification;
class IPlatformLogger;
class IPlayerAccount;

// Converts names to the game server's snake_case. Each capital letter gets an underscore: userID becomes user_i_d.
std::string ToSnakeCase(std::string_view text);

// Connects a KorvaneClient on behalf of the platform: adds device and player data to the handshake, retries failed
// connection attempts immediately, reports status changes and measures request durations. Main thread only.
class MetagameClient : public Owned {
public:
	// When there is no error, the response object has been filled.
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
	// Reuses the current handshake parameters. Success is reported by OnReconnected.
	void Reconnect();
	// Only ForceDisconnect is reported to the status handler.
	void Disconnect();
	void ForceDisconnect();
	void Destroy();

	// May call back before returning.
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

	std::shared_ptr<KorvaneClient> client; // null after Destroy
	const std::shared_ptr<IPlatformLogger> logger;
	const std::string host;
	const std::int32_t port;
	const std::int32_t connectionRetries;
	const std::shared_ptr<HandshakeParameters> handshakeOptions; // shared with the game
	const std::shared_ptr<IHistogram> requestDurationHistogram;
	std::shared_ptr<IPlayerAccount> account;
	std::weak_ptr<IMetagameClientStatusHandler> statusHandler;
	Disposables stateSubscription;
	std::int32_t remainingAttempts = 0;
	bool isReconnecting = false;
};

} // namespace velmora
