#pragma once

#include "velmora/platform/metagame/requests/MetagameQueueServerErrorHandler.h"

#include <deque>

namespace velmora {

// Sends requests to the game server. Queued requests are sent one at a time in FIFO order, each after the previous one
// was answered. Off-queue requests are sent immediately. While offline, both wait for ResumeRequests. Identifiers start
// at 1 and are shared by both kinds.
class MetagameRequestHandler : public Owned, public IMetagameClientQueueWriteAccess {
public:
	MetagameRequestHandler(std::shared_ptr<MetagameClient> client, std::shared_ptr<IPlatformLogger> logger,
		bool removeCanceledQueuedRequests, RequestRecorder onRequest);

	const std::shared_ptr<IMetagameQueueServerErrorHandler>& queueServerErrorHandler() const { return errorPolicy; }
	void SetQueueServerErrorHandler(std::shared_ptr<IMetagameQueueServerErrorHandler> handler) {
		errorPolicy = std::move(handler);
	}

	// These return the request, whose result can be awaited.
	std::shared_ptr<MetagameRequest> Request(RequestDescription description);
	std::shared_ptr<MetagameRequest> RequestOffQueue(RequestDescription description);

	// These return the request's identifier and call at most one of the callbacks; none if the request was cancelled or
	// dropped.
	template<class Response>
	std::int32_t Request(std::string route, QueuedRequestOptions options, PayloadProducer parameters,
		Callback<Response> onSuccess, Callback<MetagameError> onFailure) {
		auto description = RequestDescription::WithCallbacks<Response>(
			std::move(route), std::move(parameters), std::move(onSuccess), std::move(onFailure));
		description.options = options;
		return Request(std::move(description))->identifier();
	}
	template<class Response>
	std::int32_t Request(std::string route, PayloadProducer parameters, Callback<Response> onSuccess,
		Callback<MetagameError> onFailure) {
		return Request<Response>(
			std::move(route), {}, std::move(parameters), std::move(onSuccess), std::move(onFailure));
	}
	template<class Response>
	std::int32_t RequestOffQueue(std::string route, PayloadProducer parameters, Callback<Response> onSuccess,
		Callback<MetagameError> onFailure) {
		auto description = RequestDescription::WithCallbacks<Response>(
			std::move(route), std::move(parameters), std::move(onSuccess), std::move(onFailure));
		return RequestOffQueue(std::move(description))->identifier();
	}

	void CancelRequest(std::int32_t identifier);
	// Cancels all requests, and those that are made from then on.
	void Close();
	// Sends waiting requests. Requests that were already sent are not repeated.
	void ResumeRequests();

	void FinishQueuedRequest(const MetagameRequest& request) override;
	void ResetQueue() override;

private:
	std::shared_ptr<MetagameRequest> BuildRequest(RequestDescription description);
	std::shared_ptr<MetagameRequest> FindQueued(std::int32_t identifier) const;
	bool IsHead(const MetagameRequest& request) const;

	void TriggerNextQueuedRequest();
	void RemoveCancelledHeads();
	void CancelQueuedRequest(MetagameRequest& request);
	void OnQueuedRequestAnswered(const MetagameRequest& request, const std::optional<MetagameError>& error);
	void OnIndependentRequestAnswered(const MetagameRequest& request, const std::optional<MetagameError>& error);
	void Execute(std::shared_ptr<MetagameRequest> request,
		void (MetagameRequestHandler::*onAnswered)(const MetagameRequest&, const std::optional<MetagameError>&));

	const std::shared_ptr<MetagameClient> client;
	const std::shared_ptr<IPlatformLogger> logger;
	const bool removeCanceledQueuedRequests;
	const RequestRecorder onRequest;
	std::shared_ptr<IMetagameQueueServerErrorHandler> errorPolicy;
	std::deque<std::shared_ptr<MetagameRequest>> requestQueue;
	std::map<std::int32_t, std::shared_ptr<MetagameRequest>> independentRequests;
	std::int32_t counter = 0;
	bool isTriggering = false;
	bool isClosed = false;
};

} // namespace velmora
