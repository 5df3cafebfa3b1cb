#pragma once

#include "engine/net/Http.h"

#include <functional>
#include <memory>
#include <string>

namespace Velmora {

// How one attempt ended.
struct PlatformEngineWebRequestResponse {
	std::string data = {};
	std::int32_t statusCode = 0;
	std::string errorMessage = {};
	bool isError = false;
	bool isTimeout = false;

	// A success may carry an error text, too.
	bool isFailed() const { return isError || isTimeout || !errorMessage.empty(); }
};

// One attempt of a request. Tests put an object of their own in the place of the engine's.
class IPlatformEngineWebRequest {
public:
	using Callback = std::function<void(PlatformEngineWebRequestResponse response)>;

	virtual ~IPlatformEngineWebRequest() = default;
	virtual void SetUri(const std::string& uri) = 0;
	virtual void SetMethod(const std::string& method) = 0;
	virtual void SetTimeout(std::int32_t seconds) = 0;
	virtual void SetRequestHeader(const std::string& name, const std::string& value) = 0;
	// A header that only this host may see: a redirect to another one goes on without it.
	virtual void SetHostHeader(const std::string& name, const std::string& value) = 0;
	virtual void SetBody(std::string body) = 0;
	// Calls back once, on the main thread, unless released before.
	virtual void Send(Callback callback) = 0;
	virtual void Release() = 0;
};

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

private:
	HttpRequest request;
};

} // namespace Velmora
