#include "velmora/platform/metagame/MetagameConnection.h"

#include "velmora/base/ScopeExit.h"
#include "velmora/platform/account/IPlatformAccountManager.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/telemetry/IPlatformTelemetry.h"

namespace velmora {

namespace {

// The error code of all connection errors that are not caused by the network.
constexpr const char* LocalErrorCode = "TBD";

Result<> Failure(const MetagameConnectionError& error) { return Result<>::Error(std::make_exception_ptr(error)); }

// Adapts the game's public error handler to the internal interface.
class MetagameConnectionQueueServerErrorHandlerWrapper : public IMetagameQueueServerErrorHandler {
public:
	explicit MetagameConnectionQueueServerErrorHandlerWrapper(
		std::shared_ptr<IMetagameConnectionQueueServerErrorHandler> handler)
		: handler(std::move(handler)) {}

	void HandleQueuedRequestFailed(const MetagameRequest& request, const MetagameError& error) override {
		handler->HandleQueuedRequestFailure(request.metadata(), error.ToException());
	}

private:
	const std::shared_ptr<IMetagameConnectionQueueServerErrorHandler> handler;
};

} // namespace

MetagameConnection::MetagameConnection(std::shared_ptr<IPlatformAccountManagerInternal> accountManager,
	const IPlatformDeviceInfo& deviceInfo, const IPlatformIdentification& identification,
	const std::shared_ptr<IPlatformLogger>& logger, IPlatformTelemetry& telemetry, MetagameConnectionOptions options,
	RequestRecorder onRequest)
	: accountManager(std::move(accountManager)),
	  logger(logger->WithPrefix("[MetagameConnection]")),
	  options(options),
	  metagameClient(Make<MetagameClient>(options.ToMetagameClientOptions(), deviceInfo, identification, logger,
		  telemetry.metrics().CreateHistogram(
			  "velmora.platform.sdk.metagame.request_duration", "Metagame request duration in milliseconds", "ms"))),
	  requestHandler(Make<MetagameRequestHandler>(
		  metagameClient, logger, options.removeCanceledQueuedRequests, std::move(onRequest))),
	  disconnectionsCounter(telemetry.metrics().CreateCounter(
		  "velmora.platform.sdk.metagame.disconnections", "Number of metagame disconnections")) {
	if (options.customQueueServerErrorHandler) SetQueueServerErrorHandler(options.customQueueServerErrorHandler);
	failedToConnect.Bind(this, [this](const MetagameConnectionError& error) {
		this->logger->LogInfo("failed to connected due to error: {0}.", {}, {error.ToText()});
	});
}

Task<Result<>> MetagameConnection::Connect(CancellationToken cancellationToken) {
	const CancellationSource wanted{cancellationToken, pendingConnects.token()};
	if (co_await Authenticate(wanted.token())) co_return co_await Open(wanted.token());

	const MetagameConnectionError error(
		LocalErrorCode, "Could not connect to Metagame server because authentication failed.");
	failedToConnect.Set(error);
	co_return Failure(error);
}

// Subscribes to the events first, since the authentication may complete inside the call.
Task<bool> MetagameConnection::Authenticate(CancellationToken token) {
	const AuthenticationStatus status = accountManager->authenticationStatus();
	if (status == AuthenticationStatus::Authenticated) co_return true;

	const Completion<bool> succeeded;
	Disposables waiters;
	const ScopeExit removeWaiters([&waiters] { waiters.Dispose(); });
	waiters.Add(token.Register([succeeded] { succeeded.TrySet(false); }));
	waiters.Add(accountManager->onAuthenticated().Bind(this, [succeeded] { succeeded.TrySet(true); }));
	waiters.Add(accountManager->onFailedToAuthenticate().Bind(
		this, [succeeded](const PlatformAccountError&) { succeeded.TrySet(false); }));
	if (status == AuthenticationStatus::Unauthenticated) accountManager->CreateOrAuthenticate();
	co_return co_await succeeded;
}

// Cancelling ends only the wait, not the connection attempt.
Task<Result<>> MetagameConnection::Open(CancellationToken token) {
	const Completion<Result<>> outcome;
	Disposables waiters;
	const ScopeExit removeWaiters([&waiters] { waiters.Dispose(); });
	waiters.Add(token.Register([outcome] { outcome.TrySet(Failure({LocalErrorCode, "Connection was canceled."})); }));
	waiters.Add(connected.Bind(this, [outcome] { outcome.TrySet({}); }));
	waiters.Add(failedToConnect.Bind(
		this, [outcome](const MetagameConnectionError& error) { outcome.TrySet(Failure(error)); }));

	metagameClient->SetStatusHandler(WeakFrom(this));
	metagameClient->SetAccount(accountManager->account());
	metagameClient->Connect();
	co_return co_await outcome;
}

void MetagameConnection::Disconnect(bool isForceful) {
	if (isForceful)
		metagameClient->ForceDisconnect();
	else
		metagameClient->Disconnect();
	pendingConnects.Replace();

	if (disconnectionsCounter)
		disconnectionsCounter->Add(1);
	else
		logger->LogWarning("Telemetry not set for MetagameConnection, disconnection counter disabled.");
}

void MetagameConnection::Dispose() {
	metagameClient->Destroy();
	requestHandler->Close();
	pendingConnects.Cancel();
}

Task<Result<>> MetagameConnection::Request(std::string route, Payload parameters, Payload response) {
	return requestHandler->RequestOffQueue({std::move(route), [parameters] { return parameters; }, std::move(response)})
		->GetAwaitable();
}

QueuedRequest<> MetagameConnection::QueueRequest(
	std::string route, PayloadProducer parameters, QueuedRequestOptions options, Payload response) {
	const auto request = requestHandler->Request({route, std::move(parameters), std::move(response), options});
	return {{request->identifier(), std::move(route), options}, request->GetAwaitable()};
}

void MetagameConnection::SetQueueServerErrorHandler(std::shared_ptr<QueueErrorHandler> handler) {
	if (!handler) throw ArgumentException("The queue needs an error handler");
	queueErrorHandler = handler;
	requestHandler->SetQueueServerErrorHandler(
		std::make_shared<MetagameConnectionQueueServerErrorHandlerWrapper>(std::move(handler)));
}

void MetagameConnection::Subscribe(std::string route, PushHandler handler) {
	metagameClient->Subscribe(route, std::move(handler));
}

void MetagameConnection::ClearAllSubscriptions() {
	metagameClient->ClearCallbacks();
	pendingConnects.Replace();
}

void MetagameConnection::OnConnected() {
	logger->LogInfo("connected to host '{0}' on port '{1}'.", {}, {options.host, options.port});
	requestHandler->ResumeRequests();
	connected.Trigger();
}

void MetagameConnection::OnFailedToConnect(const NetworkError& error) {
	failedToConnect.Set({error.error, error.description});
}

void MetagameConnection::OnReconnected() {
	logger->LogInfo("reconnected to server.");
	requestHandler->ResumeRequests();
	reconnected.Trigger();
}

void MetagameConnection::OnDisconnected(const std::optional<NetworkError>& networkError) {
	const auto error = networkError.transform(
		[](const NetworkError& each) { return MetagameConnectionError(each.error, each.description); });
	if (error)
		logger->LogInfo("disconnected from server due to error: {0}.", {}, {error->ToText()});
	else
		logger->LogInfo("disconnected from server.");
	pendingConnects.Replace();
	disconnected.Set(error);
}

void MetagameConnection::OnKicked() {
	logger->LogInfo("kicked from server.");
	pendingConnects.Replace();
	kicked.Trigger();
}

} // namespace velmora
