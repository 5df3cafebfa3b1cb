/*
 * Holds queued requests in a deque and off-queue ones in a map by identifier, and sends both
 * through Execute, which routes the answer to one of two handlers. A successful answer pops the
 * head of the queue and triggers the next request. After an error the head stays, and the queue
 * stands still until the error policy or ResumeRequests moves it on. Nothing is sent while the
 * client is disconnected.
 */
#include "velmora/platform/metagame/requests/MetagameRequestHandler.h"

#include "velmora/base/ScopeExit.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora {

// The client and logger are copied, not moved, because the default error policy, built last, needs
// them as well.
MetagameRequestHandler::MetagameRequestHandler(std::shared_ptr<MetagameClient> client,
	std::shared_ptr<IPlatformLogger> logger, bool removeCanceledQueuedRequests, RequestRecorder onRequest)
	: client(client),
	  logger(logger),
	  removeCanceledQueuedRequests(removeCanceledQueuedRequests),
	  onRequest(std::move(onRequest)),
	  errorPolicy(std::make_shared<MetagameQueueServerErrorHandler>(
		  *this, logger, [client](const MetagameRequest&, const MetagameError&) { client->ForceDisconnect(); })) {}

std::shared_ptr<MetagameRequest> MetagameRequestHandler::Request(RequestDescription description) {
	const auto request = BuildRequest(std::move(description));
	requestQueue.push_back(request);
	logger->LogDebug("[MetagameConnection] Add new request on route {0}. Queue size: {1}.", {},
		{request->metadata().route, requestQueue.size()});
	// The new request is the head only if the queue was empty. Otherwise it is sent once those
	// before it have left the queue.
	if (IsHead(*request)) TriggerNextQueuedRequest();
	return request;
}

std::shared_ptr<MetagameRequest> MetagameRequestHandler::RequestOffQueue(RequestDescription description) {
	const auto request = BuildRequest(std::move(description));
	// Stored before sending, since the answer may arrive inside Execute and erases the entry.
	// Stored afterwards, such a request would stay in the map.
	independentRequests[request->identifier()] = request;
	logger->LogDebug("[MetagameConnection] Start new request {0}. List size: {1}.", {},
		{request->ToText(), independentRequests.size()});
	if (client->IsConnected()) Execute(request, &MetagameRequestHandler::OnIndependentRequestAnswered);
	return request;
}

void MetagameRequestHandler::CancelRequest(std::int32_t identifier) {
	if (const auto found = independentRequests.find(identifier); found != independentRequests.end()) {
		const auto request = found->second;
		logger->LogDebug("[MetagameConnection] Canceled independent request: {0}.", {}, {request->ToText()});
		return request->Cancel();
	}
	// The local pointer keeps the request alive, as CancelQueuedRequest still uses it after
	// popping it from the queue.
	if (const auto request = FindQueued(identifier)) return CancelQueuedRequest(*request);
	logger->LogWarning("[MetagameConnection] Attempted to cancel request with identifier '{0}' but it wasn't found.",
		{}, {identifier});
}

void MetagameRequestHandler::Close() {
	// Set first, so that a request made in reaction to the cancellations below is itself created
	// as cancelled.
	isClosed = true;
	ResetQueue();
	for (const auto& [identifier, request] : std::exchange(independentRequests, {})) request->Cancel();
}

void MetagameRequestHandler::ResumeRequests() {
	// The error handler may have left a failed request at the head. It is already completed.
	if (!requestQueue.empty() && requestQueue.front()->isAnswered()) requestQueue.pop_front();
	TriggerNextQueuedRequest();
	// Execute may erase entries from the map while this loop runs, so it walks a copy and checks
	// each request and the connection again before sending.
	const auto snapshot = independentRequests;
	for (const auto& [identifier, request] : snapshot) {
		if (request->isWaiting() && client->IsConnected())
			Execute(request, &MetagameRequestHandler::OnIndependentRequestAnswered);
	}
}

void MetagameRequestHandler::FinishQueuedRequest(const MetagameRequest& request) {
	const std::string name = request.ToText();
	// Normal for a request that left the queue while in flight. If 5 is cancelled and removed
	// after it was sent, 6 becomes the head; the late answer to 5 ends here and does not pop 6.
	if (!FindQueued(request.identifier())) {
		return logger->LogDebug(
			"[MetagameConnection] FinishQueuedRequest called for a non-existent request {0}.", {}, {name});
	}
	if (!IsHead(request)) {
		return logger->LogWarning(
			"[MetagameConnection] {0} is not in the head of the queue and cannot be finished.", {}, {name});
	}
	requestQueue.pop_front();
	logger->LogDebug(
		"[MetagameConnection] Finished queued request response {0}. Clean corresponding request. Queue size: {1}.", {},
		{name, requestQueue.size()});
	TriggerNextQueuedRequest();
}

void MetagameRequestHandler::ResetQueue() {
	// The queue is emptied before the first Cancel, so code that runs during the loop sees an
	// empty queue and cannot disturb the iteration.
	for (const auto& request : std::exchange(requestQueue, {})) request->Cancel();
}

std::shared_ptr<MetagameRequest> MetagameRequestHandler::BuildRequest(RequestDescription description) {
	const auto request = Make<MetagameRequest>(++counter, std::move(description), logger, onRequest);
	if (isClosed) request->Cancel();
	return request;
}

std::shared_ptr<MetagameRequest> MetagameRequestHandler::FindQueued(std::int32_t identifier) const {
	const auto found = std::ranges::find(requestQueue, identifier, &MetagameRequest::identifier);
	return found == requestQueue.end() ? nullptr : *found;
}

bool MetagameRequestHandler::IsHead(const MetagameRequest& request) const {
	return !requestQueue.empty() && requestQueue.front().get() == &request;
}

// A request may complete inside its own send and trigger the next one. A loop is used instead of recursion, so that a
// long queue cannot overflow the stack.
void MetagameRequestHandler::TriggerNextQueuedRequest() {
	// A nested call returns at once and leaves the work to the loop already running. With 1 and 2
	// queued, if 1 is answered inside its own send, FinishQueuedRequest pops it, its nested
	// trigger returns here, and the outer loop sends 2.
	if (std::exchange(isTriggering, true)) return;
	const ScopeExit done([this] { isTriggering = false; });
	while (true) {
		RemoveCancelledHeads();
		// A head that is in flight, or that failed and was not removed, also ends the loop. This
		// keeps the queue to one request at a time.
		if (requestQueue.empty() || !requestQueue.front()->isWaiting() || !client->IsConnected()) return;
		logger->LogDebug("[MetagameConnection] Triggered new request.");
		Execute(requestQueue.front(), &MetagameRequestHandler::OnQueuedRequestAnswered);
	}
}

void MetagameRequestHandler::RemoveCancelledHeads() {
	// Cancelled requests behind the head are removed only when they reach it. With 1 in flight, 2
	// cancelled and 3 waiting, 2 goes after 1 has finished, and then 3 is sent. If removal is
	// switched off, 2 is sent in its turn.
	while (removeCanceledQueuedRequests && !requestQueue.empty() && requestQueue.front()->isCancelled()) {
		logger->LogDebug(
			"[MetagameConnection] Removing cancelled request.", {{"requestId", requestQueue.front()->identifier()}});
		requestQueue.pop_front();
	}
}

void MetagameRequestHandler::CancelQueuedRequest(MetagameRequest& request) {
	request.Cancel();
	logger->LogDebug("[MetagameConnection] Canceled queued request: {0}.", {}, {request.ToText()});
	if (!removeCanceledQueuedRequests || !IsHead(request)) return;
	requestQueue.pop_front();
	logger->LogDebug("[MetagameConnection] Removed canceled request from the queue: {0}. Queue size: {1}.", {},
		{request.ToText(), requestQueue.size()});
	TriggerNextQueuedRequest();
}

void MetagameRequestHandler::OnQueuedRequestAnswered(
	const MetagameRequest& request, const std::optional<MetagameError>& error) {
	if (!error) return FinishQueuedRequest(request);
	const auto policy = errorPolicy; // kept alive, since it may replace itself
	policy->HandleQueuedRequestFailed(request, *error);
}

void MetagameRequestHandler::OnIndependentRequestAnswered(
	const MetagameRequest& request, const std::optional<MetagameError>& error) {
	// Errors of off-queue requests do not go through the error policy. They are only logged here,
	// and the caller gets them from the request itself.
	if (error) {
		logger->LogWarning("[MetagameConnection] Request {0} failed. Error code: {1}, message: {2}. Response:\n{3}\n",
			{}, {request.ToText(), error->code, error->message, ToJson(error->metadata)});
	}
	independentRequests.erase(request.identifier());
	logger->LogDebug(
		"[MetagameConnection] Received independent request response {0}. Clean corresponding request. List size: {1}.",
		{}, {request.ToText(), independentRequests.size()});
}

void MetagameRequestHandler::Execute(std::shared_ptr<MetagameRequest> request,
	void (MetagameRequestHandler::*onAnswered)(const MetagameRequest&, const std::optional<MetagameError>&)) {
	// The handler is held weakly, so an answer that arrives after its destruction skips the
	// bookkeeping, while the request still delivers its result.
	request->Execute(*client, [weak = WeakFrom(this), request, onAnswered](const auto& error) {
		if (const auto self = weak.lock()) std::invoke(onAnswered, *self, *request, error);
	});
}

} // namespace velmora
