#pragma once

#include "velmora/engine/net/Http.h"

#include <functional>
#include <memory>
#include <string>

namespace velmora {

// The result of one attempt.
struct PlatformEngineWebRequestResponse {
	std::string data = {};
	std::int32_t statusCode = 0;
	std::string errorMessage = {};
	bool isError = false;
	bool isTimeout = false;
	std::string reason = {}; // for the log: the cause of the failure, which errorMessage only names by kind
	std::int32_t retryAfterInSeconds = 0; // the pause that the service asks for
	bool wasSent = true;                  // see HttpResponse

	// Also true for a response that is not marked as an error but carries an error message.
	bool isFailed() const { return isError || isTimeout || !errorMessage.empty(); }
	// Whether the service may have carried out a request that failed. With 503 and the errors up to 501, it says itself
	// that it has not. With the others, a gateway says that it got no response.
	bool isLost() const {
		const bool isOwnResponse = statusCode >= 400 && (statusCode <= 501 || statusCode == 503);
		return isError && wasSent && !isOwnResponse;
	}
};

// One attempt to send an HTTP request, as an interface that tests can replace.
class IPlatformEngineWebRequest {
public:
	using Callback = std::function<void(PlatformEngineWebRequestResponse response)>;

	virtual ~IPlatformEngineWebRequest() = default;
	virtual void SetUri(const std::string& uri) = 0;
	virtual void SetMethod(const std::string& method) = 0;
	virtual void SetTimeout(std::int32_t seconds) = 0;
	virtual void SetRequestHeader(const std::string& name, const std::string& value) = 0;
	// A header for the requested host only: it is dropped when the request is redirected to another host.
	virtual void SetHostHeader(const std::string& name, const std::string& value) = 0;
	virtual void SetBody(std::string body) = 0;
	// The callback runs once, on the main thread, unless Release is called before.
	virtual void Send(Callback callback) = 0;
	virtual void Release() = 0;
	// Carries the request out although nobody waits for the response. The last call to this object.
	virtual void Detach() = 0;
};

// Sends the request with the engine's HTTP client.
class PlatformEngineWebRequest : public IPlatformEngineWebRequest {
public:
	void SetUri(const std::string& uri) override { request.SetUrl(uri); }
	void SetMethod(const std::string& method) override { request.SetMethod(method); }
	void SetTimeout(std::int32_t seconds) override { request.SetTimeout(seconds); }
	void SetRequestHeader(const std::string& name, const std::string& value) override {
		request.SetHeader(name, value);
	}
	void SetHostHeader(const std::string& name, const std::string& value) override {
		request.SetHostHeader(name, value);
	}
	void SetBody(std::string body) override { request.SetBody(std::move(body)); }
	void Send(Callback callback) override;
	void Release() override { request.Release(); }
	void Detach() override { request.Detach(); }

private:
	HttpRequest request;
};

} // namespace velmora
