#pragma once

#include "engine/net/HttpResponse.h"
#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"

#include <functional>
#include <optional>

class HttpExchange;

// One HTTP request. It completes exactly once, on the main thread at an update point, unless it was released before.
// Retries and what an answer means belong to the client above.
//
// Redirects are followed. Headers that prove who the player is (Authorization, Cookie and every name that ends in
// "Token") never go to another host, and outside this machine only over https. A body never goes to another
// host either. A response of more than 64 MB fails.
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
	// A later value replaces that of the same name. Throws ArgumentException when name or value cannot stand in a
	// header, a line break above all.
	void SetHeader(std::string_view name, std::string_view value);
	// The same for a header that only the addressed host may see: a redirect to another one goes on without it.
	void SetHostHeader(std::string_view name, std::string_view value);
	const std::vector<HttpHeader>& headers() const;
	void SetBody(std::optional<std::string> body);
	const std::optional<std::string>& body() const;
	// In whole seconds of real time; 0: none.
	void SetTimeout(int seconds);
	int timeout() const;

	// Once. The request may be released inside the receiver.
	void Send(std::function<void(const HttpResponse&)> receiver = {});
	// True as soon as the answer is there, also while no frames run.
	bool isDone() const;
	// Blocks until done. For workers. A cancelled token ends the wait.
	const HttpResponse& Wait(const CancellationToken& token = {});
	// In progress until done.
	const HttpResponse& response() const;

	// Stops the request when it is under way and lets go of the receiver: nothing is delivered afterwards.
	void Release();

private:
	HttpExchange& Open();
	void PutHeader(HttpHeader header);

	std::shared_ptr<HttpExchange> exchange;
};

// Sends the request, waits for the answer and releases the request, also when the token is cancelled.
Task<HttpResponse> SendHttp(std::shared_ptr<HttpRequest> request, CancellationToken token = {});
// A plain GET.
Task<HttpResponse> GetHttp(std::string url, CancellationToken token = {});
