#pragma once

#include "velmora/engine/net/HttpResponse.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"

#include <functional>
#include <optional>

namespace velmora {

class HttpExchange;

// One asynchronous HTTP request. It completes exactly once, on the main thread at an update point, unless it was
// released first. Retries and the meaning of a response are left to the client above.
//
// Redirects are followed. Credentials (the headers Authorization, Cookie and any whose name ends in "Token") are never
// forwarded to another host, and are sent only over https or to the loopback. A body is never forwarded to another host
// either. All responses that arrive at the same time may have 64 MB together; beyond that, the longest one fails.
class HttpRequest {
public:
	explicit HttpRequest(std::string url = {}, std::string method = "GET");
	// Releases the request.
	~HttpRequest();
	HttpRequest(HttpRequest&&) noexcept = default;
	HttpRequest& operator=(HttpRequest&& other) noexcept;

	// Absolute: https://, http:// or file:// inside the app's folders, where a missing file has the status 404.
	const std::string& url() const;
	void SetUrl(std::string url);
	const std::string& method() const;
	void SetMethod(std::string method);
	// Replaces a header of the same name. Throws ArgumentException for an invalid name or value; rejecting line breaks
	// prevents header injection.
	void SetHeader(std::string_view name, std::string_view value);
	// The same for a header that a redirect to another host must drop.
	void SetHostHeader(std::string_view name, std::string_view value);
	const std::vector<HttpHeader>& headers() const;
	void SetBody(std::optional<std::string> body);
	const std::optional<std::string>& body() const;
	// In whole seconds of real time; 0: none.
	void SetTimeout(int seconds);
	int timeout() const;

	// May be called once. The request may be released inside the callback.
	void Send(std::function<void(const HttpResponse&)> receiver = {});
	// True as soon as the response has arrived, also while no frames run.
	bool isDone() const;
	// Blocks until done. For workers. A cancelled token ends the wait.
	const HttpResponse& Wait(const CancellationToken& token = {});
	// Its outcome is InProgress until done.
	const HttpResponse& response() const;

	// Aborts the request if it is in flight and drops the callback: nothing is delivered afterwards.
	void Release();
	// Drops the callback too, but a request in flight is still carried out. This object can only be destroyed then.
	void Detach();

	// Whether any request of this process that may change something on a server (all but GET and HEAD) is in flight.
	static bool isAnyUploading();

private:
	HttpExchange& Open();
	void PutHeader(HttpHeader header);

	std::shared_ptr<HttpExchange> exchange;
};

// Counts as a request in flight that may change something, for as long as it exists. For the question that comes before
// such a request, so that the end of the app waits for both.
class PendingUpload {
public:
	PendingUpload();
	~PendingUpload();
	PendingUpload(const PendingUpload&) = delete;
	PendingUpload& operator=(const PendingUpload&) = delete;
};

// Sends the request, awaits the response and releases the request, also when the token is cancelled.
Task<HttpResponse> SendHttp(std::shared_ptr<HttpRequest> request, CancellationToken token = {});
// A plain GET.
Task<HttpResponse> GetHttp(std::string url, CancellationToken token = {});

} // namespace velmora
