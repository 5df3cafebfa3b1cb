#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/platform/connection/MetagameConnectionError.h"
#include "velmora/platform/connection/Payload.h"
#include "velmora/platform/connection/QueuedRequest.h"

namespace velmora {

// The player's connection to the game server: requests to named routes, and push messages from the server. Everything
// is reported on the main thread. Requests made while offline wait for the next connection. An error response makes the
// request fail with a MetagameServerError. In JSON, member names are converted to snake_case.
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

	// Authenticates the player first if necessary. Fails with a MetagameConnectionError.
	virtual Task<Result<>> Connect(CancellationToken cancellationToken = {}) = 0;
	// onDisconnected is raised only if isForceful is set.
	virtual void Disconnect(bool isForceful) = 0;

	// Sends the request at once, even if others are pending. The result is decoded into `response`.
	virtual Task<Result<>> Request(std::string route, Payload parameters, Payload response) = 0;
	template<class T, class Parameters>
	Task<Result<T>> Request(std::string route, Parameters parameters) {
		const Payload response = Payload::Of<T>();
		return WithValue<T>(Request(std::move(route), Payload::Of(std::move(parameters)), response), response);
	}

	// Sends the request after all earlier queued requests were answered. `parameters` is called only then, so that it
	// can use their results.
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

	// Handles push messages of this route. Subscriptions survive disconnections.
	virtual void Subscribe(std::string route, PushHandler handler) = 0;
	template<class T>
	void Subscribe(std::string route, std::function<void(const T& push)> callback) {
		Subscribe(std::move(route), PushHandler::For<T>(std::move(callback)));
	}
	virtual void ClearRouteSubscriptions(const std::string& route) = 0;
	// Mutes the status events until the next Connect. Push messages still arrive.
	virtual void ClearAllSubscriptions() = 0;

private:
	template<class T>
	static Task<Result<T>> WithValue(Task<Result<>> request, Payload response) {
		const Result<> result = co_await request;
		if (!result.IsSuccessful()) co_return Result<T>::Error(result.exception());
		co_return Result<T>::Success(std::move(response.As<T>()));
	}
};

} // namespace velmora
