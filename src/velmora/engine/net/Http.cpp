/*
 * Request calls work on a shared exchange, which can outlive the request object while the
 * transport still uses it. Settings go through Open(), which refuses them once Send() has marked
 * the exchange as sent. Send() hands the exchange to the transport; completion, possibly on
 * another thread, marks it done and queues the receiver for the main thread. Wait() polls the done
 * flag, so it needs no receiver, and SendHttp() wraps the same path in a coroutine.
 */
#include "velmora/engine/net/Http.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/net/HttpTransport.h"
#include "velmora/engine/tasks/Completion.h"

#include <chrono>
#include <thread>

namespace velmora {

namespace {

// Accepts visible ASCII except the colon: "X-Id" passes, "X Id" and "" fail. Bytes above 0x7F fail
// whether char is signed (negative, so below the space) or not.
bool IsHeaderName(std::string_view name) {
	return !name.empty() &&
		std::all_of(name.begin(), name.end(), [](char each) { return each > ' ' && each < '\x7F' && each != ':'; });
}

// The length 3 is explicit, since the NUL in the literal would otherwise end the set.
bool IsHeaderValue(std::string_view value) { return value.find_first_of(std::string_view("\r\n\0", 3)) == value.npos; }

} // namespace

HttpRequest::HttpRequest(std::string url, std::string method) : exchange(std::make_shared<HttpExchange>()) {
	exchange->url = std::move(url);
	exchange->method = std::move(method);
}

HttpRequest::~HttpRequest() { Release(); }

// Swaps: the exchange held so far goes to the other object and is not released here.
HttpRequest& HttpRequest::operator=(HttpRequest&& other) noexcept {
	std::swap(exchange, other.exchange);
	return *this;
}

const std::string& HttpRequest::url() const { return exchange->url; }

void HttpRequest::SetUrl(std::string url) { Open().url = std::move(url); }

const std::string& HttpRequest::method() const { return exchange->method; }

void HttpRequest::SetMethod(std::string method) {
	if (!IsHeaderName(method)) throw ArgumentException("\"" + method + "\" is no HTTP method");
	Open().method = std::move(method);
}

void HttpRequest::SetHeader(std::string_view name, std::string_view value) {
	PutHeader({std::string(name), std::string(value)});
}

void HttpRequest::SetHostHeader(std::string_view name, std::string_view value) {
	PutHeader({std::string(name), std::string(value), true});
}

void HttpRequest::PutHeader(HttpHeader header) {
	if (!IsHeaderName(header.name)) throw ArgumentException("\"" + header.name + "\" is no header name");
	if (!IsHeaderValue(header.value))
		throw ArgumentException("The header " + header.name + " cannot hold a line break");
	auto& headers = Open().headers;
	// Names are compared without case, so "accept" replaces "Accept"; the new entry goes last and
	// brings its own host-only flag.
	std::erase_if(headers, [&](const HttpHeader& other) { return EqualsIgnoreCase(other.name, header.name); });
	headers.push_back(std::move(header));
}

const std::vector<HttpHeader>& HttpRequest::headers() const { return exchange->headers; }

void HttpRequest::SetBody(std::optional<std::string> body) { Open().body = std::move(body); }

const std::optional<std::string>& HttpRequest::body() const { return exchange->body; }

void HttpRequest::SetTimeout(int seconds) { Open().timeoutInSeconds = seconds; }

int HttpRequest::timeout() const { return exchange->timeoutInSeconds; }

void HttpRequest::Send(std::function<void(const HttpResponse&)> receiver) {
	Open().receiver = std::move(receiver);
	exchange->hasReceiver = exchange->receiver != nullptr;
	exchange->isSent = true;
	// Counted before the transport gets the exchange, since completion may come inside that call
	// and must find the count to take back.
	exchange->SetUploading(exchange->method != "GET" && exchange->method != "HEAD");
	if (exchange->url.empty()) {
		return exchange->Complete(HttpResponse::Failed(HttpOutcome::ConnectionError, "The request has no address"));
	}
	IHttpTransport::Current().Send(exchange);
}

bool HttpRequest::isDone() const { return exchange->isDone(); }

const HttpResponse& HttpRequest::Wait(const CancellationToken& token) {
	if (!exchange->isSent) throw InvalidOperationException("The request was not sent");
	while (!isDone()) {
		token.ThrowIfCancelled();
		std::this_thread::sleep_for(std::chrono::milliseconds(5));
	}
	return exchange->response();
}

const HttpResponse& HttpRequest::response() const {
	// Until done, another thread may be writing the real response, so callers get this constant
	// one.
	static const HttpResponse inProgress;
	return exchange->isDone() ? exchange->response() : inProgress;
}

void HttpRequest::Release() {
	// A moved-from or detached request has no exchange, and a second release does nothing.
	if (!exchange || exchange->isReleased()) return;
	exchange->isReleased_ = true;
	exchange->SetUploading(false);
	if (exchange->hasReceiver) exchange->receiver = nullptr;
	if (exchange->isSent && !exchange->isDone()) IHttpTransport::Current().Stop(exchange);
}

void HttpRequest::Detach() {
	if (exchange->hasReceiver) exchange->receiver = nullptr;
	// Without the exchange, the destructor's Release() finds nothing to stop.
	exchange.reset();
}

bool HttpRequest::isAnyUploading() { return HttpExchange::uploads > 0; }

PendingUpload::PendingUpload() { ++HttpExchange::uploads; }

PendingUpload::~PendingUpload() { --HttpExchange::uploads; }

HttpExchange& HttpRequest::Open() {
	if (exchange->isSent) throw InvalidOperationException("The request was already sent");
	return *exchange;
}

Task<HttpResponse> SendHttp(std::shared_ptr<HttpRequest> request, CancellationToken token) {
	// Lives in the coroutine frame, so the request is released on a normal end, on an exception
	// from the wait and when the frame is destroyed early.
	const struct Releaser {
		HttpRequest& request;
		~Releaser() { request.Release(); }
	} releaser{*request};
	Completion<HttpResponse> completion;
	request->Send([completion](const HttpResponse& response) { completion.TrySet(response); });
	co_return co_await completion.Wait(token);
}

Task<HttpResponse> GetHttp(std::string url, CancellationToken token) {
	return SendHttp(std::make_shared<HttpRequest>(std::move(url)), std::move(token));
}

} // namespace velmora
