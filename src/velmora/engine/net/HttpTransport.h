#pragma once

#include "velmora/engine/injection/ProcessWide.h"
#include "velmora/engine/net/HttpResponse.h"

#include <atomic>
#include <functional>
#include <optional>

namespace velmora {

// The state of one request in flight, shared by the caller and the transport.
class HttpExchange : public std::enable_shared_from_this<HttpExchange> {
public:
	std::string method = "GET";
	std::string url;
	std::vector<HttpHeader> headers;
	std::optional<std::string> body;
	int timeoutInSeconds = 0; // 0: none

	// Sets the response, from any thread. Only the first call counts. The callback runs at the next update point.
	void Complete(HttpResponse response);
	bool isDone() const { return isDone_.load(std::memory_order_acquire); }
	// Nobody wants the response any more: the transport may abort.
	bool isReleased() const { return isReleased_.load(std::memory_order_acquire); }
	// Only once done.
	const HttpResponse& response() const { return response_; }

private:
	friend class HttpRequest;
	friend class PendingUpload;
	void Deliver();
	void SetUploading(bool uploading);

	static inline std::atomic<int> uploads = 0; // of all exchanges
	std::function<void(const HttpResponse&)> receiver; // main thread only
	bool hasReceiver = false;
	bool isSent = false;
	HttpResponse response_;
	std::atomic<bool> isClaimed = false;
	std::atomic<bool> isDone_ = false;
	std::atomic<bool> isReleased_ = false;
	std::atomic<bool> isUploading = false;
};

// Sends HTTP requests. The default uses libcurl on its own thread and also reads file:// URLs; a test may substitute a
// fake.
class IHttpTransport : public ProcessWide<IHttpTransport> {
public:
	virtual ~IHttpTransport() = default;
	static std::shared_ptr<IHttpTransport> MakeDefault();

	// Returns at once; the exchange is completed later or inside the call.
	virtual void Send(std::shared_ptr<HttpExchange> exchange) = 0;
	// The exchange was released while under way.
	virtual void Stop(const std::shared_ptr<HttpExchange>& exchange) = 0;
};

} // namespace velmora
