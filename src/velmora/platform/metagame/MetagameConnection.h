#pragma once

#include "velmora/platform/connection/IMetagameConnection.h"
#include "velmora/platform/metagame/requests/MetagameRequestHandler.h"

namespace velmora {

class ICounter;
class IPlatformAccountManagerInternal;
class IPlatformTelemetry;

// The connection to the game server: authenticates the player if necessary, connects, and reports the status as events.
// MetagameRequestHandler sends the requests; it is resumed after each connect.
class MetagameConnection : public Owned, public IMetagameConnection, public IMetagameClientStatusHandler {
public:
	MetagameConnection(std::shared_ptr<IPlatformAccountManagerInternal> accountManager,
		const IPlatformDeviceInfo& deviceInfo, const IPlatformIdentification& identification,
		const std::shared_ptr<IPlatformLogger>& logger, IPlatformTelemetry& telemetry,
		MetagameConnectionOptions options, RequestRecorder onRequest = {});

	bool isConnected() const override { return metagameClient->IsConnected(); }
	IEventBinder<>& onConnected() override { return connected; }
	IEventBinder<>& onReconnected() override { return reconnected; }
	IEventBinder<>& onKicked() override { return kicked; }
	IEventBinder<std::optional<MetagameConnectionError>>& onDisconnected() override { return disconnected; }
	IEventBinder<MetagameConnectionError>& onFailedToConnect() override { return failedToConnect; }

	Task<Result<>> Connect(CancellationToken cancellationToken) override;
	void Disconnect(bool isForceful) override;
	void Dispose() override;

	Task<Result<>> Request(std::string route, Payload parameters, Payload response) override;
	QueuedRequest<> QueueRequest(
		std::string route, PayloadProducer parameters, QueuedRequestOptions options, Payload response) override;
	void CancelQueuedRequest(std::int32_t identifier) override { requestHandler->CancelRequest(identifier); }
	std::shared_ptr<QueueErrorHandler> queueServerErrorHandler() const override { return queueErrorHandler; }
	void SetQueueServerErrorHandler(std::shared_ptr<QueueErrorHandler> handler) override;

	void Subscribe(std::string route, PushHandler handler) override;
	void ClearRouteSubscriptions(const std::string& route) override { metagameClient->Unsubscribe(route); }
	void ClearAllSubscriptions() override;

private:
	Task<bool> Authenticate(CancellationToken token);
	Task<Result<>> Open(CancellationToken token);

	void OnConnected() override;
	void OnFailedToConnect(const NetworkError& error) override;
	void OnReconnected() override;
	void OnDisconnected(const std::optional<NetworkError>& error) override;
	void OnKicked() override;

	const std::shared_ptr<IPlatformAccountManagerInternal> accountManager;
	const std::shared_ptr<IPlatformLogger> logger;
	const MetagameConnectionOptions options;
	const std::shared_ptr<MetagameClient> metagameClient;
	const std::shared_ptr<MetagameRequestHandler> requestHandler;
	const std::shared_ptr<ICounter> disconnectionsCounter;
	std::shared_ptr<QueueErrorHandler> queueErrorHandler;
	CancellationSource pendingConnects; // cancelled when no result can arrive any more

	BindableEvent<> connected;
	BindableEvent<> reconnected;
	BindableEvent<> kicked;
	BindableEvent<std::optional<MetagameConnectionError>> disconnected{true};
	BindableEvent<MetagameConnectionError> failedToConnect{true};
};

} // namespace velmora
