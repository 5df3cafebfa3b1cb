#pragma once

#include "base/events/BindableEvent.h"
#include "platform/connection/MetagameConnectionError.h"
#include "platform/connection/Payload.h"
#include "platform/connection/QueuedRequest.h"

namespace Velmora {

// The player's connection with the game server: requests on named routes, and pushes from the server. Events, results
// and pushes all come on the main thread. A request that is made while offline waits for the next connection. What the
// server answers with an error fails with a MetagameServerError. In JSON, members of records have snake-case names.
class IMetagameConnection : public virtual IDisposable {
public:
	using QueueErrorHandler = IMetagameConnectionQueueServerErrorHandler;

	virtual bool isConnected() const = 0;
	// Also raised after an automatic reconnection.
	virtual IEventBinder<>& onConnected() = 0;
	virtual IEventBinder<>& onReconnected() = 0;
	virtual IEventBinder<>& onKicked() = 0;
	virtual IEventBinder<std::optional<MetagameConnectionError>>& onDisconnected() = 0;
	virtual IEventBinder<MetagameConnectionError>& onFailedToConnect() = 0;

	// Authenticates the player first when that has not happened yet. Fails with a MetagameConnectionError.
	virtual Task<Result<>> Connect(CancellationToken cancellationToken = {}) = 0;
	// Only a forceful one raises onDisconnected.
	virtual void Disconnect(bool isForceful) = 0;

	// Sent at once, whatever else is in flight. Fills the given response.
	virtual Task<Result<>> Request(std::string route, Payload parameters, Payload response) = 0;
	template<class T, class Parameters>
	Task<Result<T>> Request(std::string route, Parameters parameters) {
		const Payload response = Payload::Of<T>();
		return WithValue<T>(Request(std::move(route), Payload::Of(std::move(parameters)), response), response);
	}

	// Sent when all earlier queued requests are answered; only then are its parameters produced.
	virtual QueuedRequest<> QueueRequest(
		std::string route, PayloadProducer parameters, QueuedRequestOptions options, Payload response) = 0;
	template<class T, class Producer>
	QueuedRequest<T> QueueRequest(std::string route, Producer parameters, QueuedRequestOptions options = {}) {
		const Payload response = Payload::Of<T>();
		const auto queued = QueueRequest(
			std::move(route), [parameters] { return Payload::Of(parameters()); }, options, response);
		return {queued.metadata, WithValue<T>(queued.result, response)};
	}
	virtual void CancelQueuedRequest(std::int32_t identifier) = 0;
	virtual std::shared_ptr<QueueErrorHandler> queueServerErrorHandler() const = 0;
	virtual void SetQueueServerErrorHandler(std::shared_ptr<QueueErrorHandler> handler) = 0;

	// Subscriptions outlast disconnections.
	virtual void Subscribe(std::string route, PushHandler handler) = 0;
	template<class T>
	void Subscribe(std::string route, std::function<void(const T& push)> callback) {
		Subscribe(std::move(route), PushHandler::For<T>(std::move(callback)));
	}
	virtual void ClearRouteSubscriptions(const std::string& route) = 0;
	// Silences the status events until the next Connect. Pushes still arrive.
	virtual void ClearAllSubscriptions() = 0;

private:
	template<class T>
	static Task<Result<T>> WithValue(Task<Result<>> request, Payload response) {
		const Result<> result = co_await request;
		if (!result.IsSuccessful()) co_return Result<T>::Error(result.exception());
		co_return Result<T>::Success(std::move(response.As<T>()));
	}
};

} // namespace Velmora
