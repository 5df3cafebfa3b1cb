#include "kit/LockstepTransport.h"

#include "velmora/base/ScopeExit.h"
#include "velmora/engine/tasks/Waits.h"

namespace {

constexpr int WireTimeout = 60; // real seconds
constexpr auto PollInterval = std::chrono::microseconds(100);

Task<> CompleteLater(std::shared_ptr<HttpExchange> exchange, HttpResponse response, double latency) {
	// A restart of the game cancels the delay, but the request must still complete.
	const ScopeExit complete([&] { exchange->Complete(std::move(response)); });
	co_await Delay(latency);
}

} // namespace

void LockstepTransport::Send(std::shared_ptr<HttpExchange> exchange) {
	HttpResponse response = Fetch(*exchange);
	// A frame waits for the worker threads, so a worker that waited for a frame would deadlock.
	if (std::this_thread::get_id() != mainThread) return exchange->Complete(std::move(response));

	float latency = random.Range(0.0f, longestLatency);
	if (exchange->timeoutInSeconds > 0 && latency > static_cast<float>(exchange->timeoutInSeconds)) {
		latency = static_cast<float>(exchange->timeoutInSeconds);
		response = HttpResponse::Failed(HttpOutcome::ConnectionError, "Request timeout");
	}
	CompleteLater(std::move(exchange), std::move(response), latency).Forget();
}

HttpResponse LockstepTransport::Fetch(const HttpExchange& exchange) {
	const auto copy = std::make_shared<HttpExchange>();
	copy->method = exchange.method;
	copy->url = exchange.url;
	copy->headers = exchange.headers;
	copy->body = exchange.body;
	copy->timeoutInSeconds = WireTimeout;
	wire->Send(copy);
	while (!copy->isDone()) std::this_thread::sleep_for(PollInterval);
	return copy->response();
}
