#pragma once

#include "engine/injection/ProcessWide.h"
#include "engine/net/HttpResponse.h"

#include <atomic>
#include <functional>
#include <optional>

// One request on its way, shared by who asked and who carries it.
class HttpExchange : public std::enable_shared_from_this<HttpExchange> {
public:
	std::string method = "GET";
	std::string url;
	std::vector<HttpHeader> headers;
	std::optional<std::string> body;
	int timeoutInSeconds = 0; // 0: none

	// Sets the outcome, from any thread. Only the first one counts. The receiver is told at the next update point.
	void Complete(HttpResponse response);
	bool isDone() const { return isDone_.load(std::memory_order_acquire); }
	// Nobody wants the answer any more: the transport may stop.
	bool isReleased() const { return isReleased_.load(std::memory_order_acquire); }
	// Only once done.
	const HttpResponse& response() const { return response_; }

private:
	friend class HttpRequest;
	void Deliver();

	std::function<void(const HttpResponse&)> receiver; // main thread only
	bool hasReceiver = false;
	bool isSent = false;
	HttpResponse response_;
	std::atomic<bool> isClaimed = false;
	std::atomic<bool> isDone_ = false;
	std::atomic<bool> isReleased_ = false;
};

// Carries requests over the wire. The usual one speaks HTTP by libcurl on a thread of its own and reads file://
// addresses; a test may answer by itself.
class IHttpTransport : public ProcessWide<IHttpTransport> {
public:
	virtual ~IHttpTransport() = default;
	static std::shared_ptr<IHttpTransport> MakeDefault();

	// Returns at once; the exchange is completed later or inside the call.
	virtual void Send(std::shared_ptr<HttpExchange> exchange) = 0;
	// The exchange was released while under way.
	virtual void Stop(const std::shared_ptr<HttpExchange>& exchange) = 0;
};
