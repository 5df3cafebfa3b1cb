#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/platform/core/logging/LogFields.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"
#include "velmora/platform/core/networking/PlatformEngineWebRequest.h"
#include "velmora/platform/core/networking/PlatformServiceHosts.h"

#include <set>

namespace velmora {

class IHistogram;
class IPlatformAccountManagerInternal;
class IPlatformDeviceInfo;
class IPlatformIdentificationInternal;
class IPlatformNetworkingBinding;
class IPlatformThreading;
class IPlayerAccount;

// A request as reported to observers of onRequest.
struct HttpRecord {
	std::string url; // without queryParameters
	std::string method;
	HttpFields queryParameters;
	HttpFields headers;
	std::string body;
};

// The HTTP client that all platform services share. The request body is serialized on the caller's thread; everything
// else happens on the main thread. Platform headers are sent to the platform's own hosts only. DecideRetry chooses
// whether to retry; what a status means is left to the services.
class PlatformNetworking : public Owned, public IPlatformNetworkingInternal, public IDisposable {
public:
	PlatformNetworking(std::shared_ptr<IPlatformThreading> threading,
		std::shared_ptr<IPlatformIdentificationInternal> identification,
		std::shared_ptr<IPlatformDeviceInfo> deviceInfo, std::optional<PlatformNetworkingOptions> options = {},
		std::shared_ptr<IPlatformNetworkingBinding> binding = nullptr, bool autoInitialize = true);
	~PlatformNetworking() override;

	// Sets the headers that are known at the start, such as app and SDK version.
	void Initialize();
	// Updates the headers with the player's id and access token whenever the account changes.
	void HookToAccountManager(IPlatformAccountManagerInternal& accountManager);
	// No callback is called any more. Pending requests are aborted, except those that nobody waits for.
	void Dispose() override;

	// Makes all further attempts with this object, for tests.
	void UseSharedIWebRequest(std::shared_ptr<IPlatformEngineWebRequest> request) {
		sharedRequest = std::move(request);
	}
	// Raised before each attempt is sent.
	IEventBinder<std::shared_ptr<const HttpRecord>>& onRequest() { return onRequest_; }

	void SetPlatformHeader(std::string key, std::string value) override;
	void SetPlatformHeader(const HttpFields& headers, bool isEnabledOnNative) override;
	PlatformHeaders& GetPlatformHeaders() override { return persistentHeaders; }
	void RemovePlatformHeader(std::string_view key) override;
	void SetTelemetry(std::shared_ptr<IPlatformTelemetry> telemetry) override;
	std::shared_ptr<IPlatformLogger> logger() const override { return logger_; }
	void SetLogger(std::shared_ptr<IPlatformLogger> logger) override;

protected:
	void Send(NetworkRequest request, Receiver receiver) override;

private:
	// A pending request and its current attempt.
	struct Exchange;

	// Wraps a callback so that it runs only while both the client and the request still exist.
	template<class Function>
	auto WhileOpen(const std::shared_ptr<Exchange>& exchange, Function function);

	std::vector<std::shared_ptr<Exchange>> OpenChangesOf(const std::string& resource) const;
	void SendNextChange(const Exchange& previous, std::int32_t statusCode);
	void GiveUpWaiting(const Exchange& failed);
	std::vector<std::shared_ptr<Exchange>> OpenChangesShownBy(const std::string& shows) const;
	void AskAgain(const std::shared_ptr<Exchange>& exchange);
	std::string playerId() const;
	void PerformRequest(const std::shared_ptr<Exchange>& exchange);
	void BuildRequest(Exchange& exchange) const;
	void SetHeaders(const Exchange& exchange) const;
	void SetOwnHeader(IPlatformEngineWebRequest& request, const HttpFields::Entry& header) const;
	void Complete(const std::shared_ptr<Exchange>& exchange, PlatformEngineWebRequestResponse response);
	void RetryAfter(std::int32_t seconds, const std::shared_ptr<Exchange>& exchange);
	void Retry(const std::shared_ptr<Exchange>& exchange);
	void AnswerLater(const std::shared_ptr<Exchange>& exchange, std::int32_t statusCode, std::string message);
	void Answer(const std::shared_ptr<Exchange>& exchange, RawNetworkResponse response);
	void EmitRequestDurationMetric(const Exchange& exchange, const PlatformEngineWebRequestResponse& response);
	void WarnOfOutage(const std::string& host, const PlatformEngineWebRequestResponse& response);
	static LogFields FieldsOf(const Exchange& exchange, const PlatformEngineWebRequestResponse& response);
	bool isLogging() const;

	const std::shared_ptr<IPlatformThreading> threading;
	const std::shared_ptr<IPlatformIdentificationInternal> identification;
	const std::shared_ptr<IPlatformDeviceInfo> deviceInfo;
	const PlatformNetworkingOptions defaultOptions;
	const std::shared_ptr<IPlatformNetworkingBinding> binding;
	const PlatformServiceHosts hosts = PlatformServiceHosts::FromSettings();
	PlatformHeaders persistentHeaders;
	std::shared_ptr<IPlatformLogger> logger_;
	std::shared_ptr<IPlatformEngineWebRequest> sharedRequest;
	std::shared_ptr<IHistogram> requestDurationHistogram;
	BindableEvent<std::shared_ptr<const HttpRecord>> onRequest_{true};
	std::vector<std::shared_ptr<Exchange>> open;
	std::set<std::string> hostsWithoutResponse;
	Disposables disposables;
	bool isDisposed = false;
};

} // namespace velmora
