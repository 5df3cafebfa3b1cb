#include "velmora/platform/core/networking/PlatformNetworking.h"

#include "velmora/base/text/Text.h"
#include "velmora/base/time/SystemClock.h"
#include "velmora/engine/net/Http.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/platform/account/IPlatformAccountManager.h"
#include "velmora/platform/account/IPlayerAccount.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/PlatformService.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/networking/PlatformNetworkingBinding.h"
#include "velmora/platform/core/networking/RequestUri.h"
#include "velmora/platform/core/networking/RetryPolicy.h"
#include "velmora/platform/core/threading/IPlatformThreading.h"
#include "velmora/platform/device/IPlatformDeviceInfo.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/telemetry/IPlatformTelemetry.h"

#include <ranges>

namespace velmora {

namespace {

Repetition RepetitionOf(HTTPMethod method) {
	const bool isIdempotent = method == HTTPMethod::Get || method == HTTPMethod::Put || method == HTTPMethod::Delete;
	return isIdempotent ? Repetition::IsHarmless : Repetition::DoesItAgain;
}

} // namespace

struct PlatformNetworking::Exchange {
	std::shared_ptr<const HttpRecord> record;
	std::string resource, shows; // see NetworkRequest
	Repetition repetition = {};
	std::string playerId; // of the sender
	PlatformNetworkingOptions options;
	Receiver receiver;

	std::int32_t attempt = 1;
	bool wasLost = false; // see RawNetworkResponse
	bool isGivenUp = false; // see GiveUpWaiting
	bool isOutdated = false; // what it shows has been changed since it was sent
	int outdatedResponses = 0;
	std::vector<std::shared_ptr<Exchange>> awaitedChanges; // see AskAgain
	std::optional<PendingUpload> upload; // while the end of the app should wait for it
	Stopwatch time;
	std::shared_ptr<IPlatformEngineWebRequest> request;
	std::string host;
	std::string logUrl;
	LogFields fields; // log fields of the last attempt

	bool isChange() const { return record->method != "GET"; }
	bool IsShownBy(const std::string& shows) const { return !shows.empty() && resource.starts_with(shows); }
};

PlatformNetworking::PlatformNetworking(std::shared_ptr<IPlatformThreading> threading,
	std::shared_ptr<IPlatformIdentificationInternal> identification, std::shared_ptr<IPlatformDeviceInfo> deviceInfo,
	std::optional<PlatformNetworkingOptions> options, std::shared_ptr<IPlatformNetworkingBinding> binding,
	bool autoInitialize)
	: threading(std::move(threading)),
	  identification(std::move(identification)),
	  deviceInfo(std::move(deviceInfo)),
	  defaultOptions(options.value_or(PlatformNetworkingOptions())),
	  binding(binding ? std::move(binding) : std::make_shared<PlatformNetworkingAndroidBinding>()) {
	if (autoInitialize) Initialize();
}

PlatformNetworking::~PlatformNetworking() = default;

void PlatformNetworking::Dispose() {
	isDisposed = true;
	disposables.Dispose();
	requestDurationHistogram = nullptr;
	// Destroying a receiver can cancel tasks that wait for it, and those may send new requests.
	for (const auto& exchange : std::exchange(open, {})) {
		// Who sends without waiting for the response, as telemetry does, may do so last of all.
		if (!exchange->request && !exchange->receiver) PerformRequest(exchange);
		if (!exchange->request) continue;
		exchange->receiver ? exchange->request->Release() : exchange->request->Detach();
		exchange->receiver = nullptr;
	}
}

// Headers

void PlatformNetworking::Initialize() {
	HttpFields headers;
	if (identification) {
		headers.Set(PlatformServiceHosts::SDKVersionHeader, identification->platformVersion());
		headers.Set(PlatformServiceHosts::BundleIdHeader, identification->bundleId());
		headers.Set(PlatformServiceHosts::TenantIdHeader, identification->tenantId());
		headers.Set(PlatformServiceHosts::PlayerIdHeader, identification->player()->accountId());
	}
	if (deviceInfo) headers.Set(PlatformServiceHosts::RuntimePlatformHeader, NameOf(deviceInfo->system().platform));
	SetPlatformHeader(headers, true);
}

void PlatformNetworking::HookToAccountManager(IPlatformAccountManagerInternal& accountManager) {
	disposables.Add(accountManager.onCurrentPlayerAccountUpdated().Bind(
		this, [this](const std::shared_ptr<IPlayerAccount>& account) {
			SetPlatformHeader({{PlatformServiceHosts::PlayerIdHeader, account->id()},
								  {PlatformServiceHosts::PlayerTokenHeader, account->securityToken()}},
				true);
			if (!logger_) return;
			logger_->LogInfo(
				"Request headers Velmora-Platform-Player-Id and Velmora-Platform-Player-Token were updated.");
		}));
}

void PlatformNetworking::SetPlatformHeader(std::string key, std::string value) {
	SetPlatformHeader({{std::move(key), std::move(value)}}, true);
}

void PlatformNetworking::SetPlatformHeader(const HttpFields& headers, bool isEnabledOnNative) {
	for (const auto& entry : headers.entries()) {
		persistentHeaders.Set(ToLower(entry.name), {entry.name, headers.Get(entry.name).value_or(std::string())});
	}
	if (!isEnabledOnNative) return;
	try {
		binding->SetPlatformHeader(headers);
	} catch (const std::exception& exception) {
		if (!logger_) return;
		std::vector<std::string> names;
		for (const auto& entry : headers.entries()) names.push_back(entry.name);
		logger_->LogWarning("Platform headers (" + Join(names, ", ") +
			") could not be set on native layers. Error: " + exception.what());
	}
}

void PlatformNetworking::RemovePlatformHeader(std::string_view key) { persistentHeaders.Remove(key); }

void PlatformNetworking::SetLogger(std::shared_ptr<IPlatformLogger> logger) {
	logger_ = logger ? logger->WithPrefix(PlatformServices::LogPrefix(PlatformService::Networking)) : nullptr;
	binding->SetLogger(logger_ ? logger_->Extend() : nullptr);
}

void PlatformNetworking::SetTelemetry(std::shared_ptr<IPlatformTelemetry> telemetry) {
	if (!telemetry || requestDurationHistogram) return;
	requestDurationHistogram = telemetry->metrics().CreateHistogram("velmora.platform.sdk.networking.request_duration",
		"the duration of the networking requests in milliseconds", "ms");
}

// Requests

void PlatformNetworking::Send(NetworkRequest request, Receiver receiver) {
	const std::string method = ParseHTTPMethodEnum(request.method);
	const bool hasForbiddenBody = request.method == HTTPMethod::Get && request.body.isPresent();
	if (method.empty() || hasForbiddenBody) {
		const char* reason = hasForbiddenBody ? "GET method does not allow payload" : "Invalid HTTP method";
		if (receiver)
			receiver({{}, static_cast<std::int32_t>(NetworkError::InternalError), NetworkResponseError{reason}});
		return;
	}
	auto exchange = std::make_shared<Exchange>();
	exchange->options = request.options.value_or(defaultOptions);
	exchange->receiver = std::move(receiver);
	const bool isReplacement = request.method == HTTPMethod::Put || request.method == HTTPMethod::Patch;
	exchange->resource = isReplacement && request.resource.empty() ? request.url : std::move(request.resource);
	exchange->repetition = request.repetition.value_or(RepetitionOf(request.method));
	const bool mayAskAgain = exchange->resource.empty() && exchange->repetition == Repetition::IsHarmless;
	if (mayAskAgain) exchange->shows = std::move(request.shows);
	exchange->record = std::make_shared<HttpRecord>(std::move(request.url), method, std::move(request.queryParams),
		std::move(request.headers), request.body.Write(exchange->options));
	threading->Dispatch([weak = WeakFrom(this), exchange = std::move(exchange)]() mutable {
		const auto self = weak.lock();
		if (!self || self->isDisposed) return;
		const bool mustWait = !self->OpenChangesOf(exchange->resource).empty();
		self->open.push_back(exchange);
		for (const auto& other : self->open) other->isOutdated |= exchange->IsShownBy(other->shows);
		exchange->playerId = self->playerId();
		if (!mustWait) self->PerformRequest(exchange);
	});
}

// Oldest first, which is the only one that has been sent.
std::vector<std::shared_ptr<PlatformNetworking::Exchange>> PlatformNetworking::OpenChangesOf(
	const std::string& resource) const {
	std::vector<std::shared_ptr<Exchange>> changes;
	if (resource.empty()) return changes;
	std::ranges::copy_if(
		open, std::back_inserter(changes), [&](const auto& exchange) { return exchange->resource == resource; });
	return changes;
}

void PlatformNetworking::SendNextChange(const Exchange& previous, std::int32_t statusCode) {
	const auto waiting = OpenChangesOf(previous.resource);
	if (waiting.empty()) return;
	if (waiting.front()->isGivenUp)
		AnswerLater(waiting.front(), statusCode, "Not sent, since the service is out of reach");
	else
		PerformRequest(waiting.front());
}

// After a change that has failed slowly, as the next ones would, only the latest is sent. So nobody waits for more than
// two.
void PlatformNetworking::GiveUpWaiting(const Exchange& failed) {
	const auto changes = OpenChangesOf(failed.resource);
	for (std::size_t i = 1; i + 1 < changes.size(); ++i) changes[i]->isGivenUp = true;
}

std::vector<std::shared_ptr<PlatformNetworking::Exchange>> PlatformNetworking::OpenChangesShownBy(
	const std::string& shows) const {
	std::vector<std::shared_ptr<Exchange>> changes;
	std::ranges::copy_if(
		open, std::back_inserter(changes), [&](const auto& exchange) { return exchange->IsShownBy(shows); });
	return changes;
}

// Waits for the changes that are under way: Answer sends the request after the last of them. It does not wait for later
// ones, since a game may make changes all the time.
void PlatformNetworking::AskAgain(const std::shared_ptr<Exchange>& exchange) {
	exchange->request->Release();
	exchange->awaitedChanges = OpenChangesShownBy(exchange->shows);
	if (exchange->awaitedChanges.empty()) PerformRequest(exchange);
}

std::string PlatformNetworking::playerId() const {
	const PlatformHeader* header = persistentHeaders.Find(ToLower(PlatformServiceHosts::PlayerIdHeader));
	return header ? header->value : "";
}

template<class Function>
auto PlatformNetworking::WhileOpen(const std::shared_ptr<Exchange>& exchange, Function function) {
	return [weak = WeakFrom(this), open = std::weak_ptr(exchange), function = std::move(function)](auto... values) {
		const auto self = weak.lock();
		const auto exchange = open.lock();
		if (self && exchange) function(exchange, std::move(values)...);
	};
}

void PlatformNetworking::PerformRequest(const std::shared_ptr<Exchange>& exchange) {
	exchange->time.Restart();
	exchange->isOutdated = !OpenChangesShownBy(exchange->shows).empty();
	if (exchange->isChange()) exchange->upload.emplace();
	const bool wasDisposed = isDisposed; // Dispose sends the last requests itself
	const std::string& url = exchange->record->url;
	if (RequestUri::IsWithoutHost(url)) {
		if (isLogging()) logger_->LogDebug("The settings name no host for {0}", {}, {url.substr(0, url.find('?'))});
		return AnswerLater(exchange, 0, "ConnectionError");
	}
	// The headers would name the other player as the sender.
	if (exchange->isChange() && exchange->playerId != playerId())
		return AnswerLater(exchange, static_cast<std::int32_t>(NetworkError::InternalError), "The player has changed");
	try {
		BuildRequest(*exchange);
		if (onRequest_.handlerCount() > 0) onRequest_.Set(exchange->record);
	} catch (const std::exception& exception) {
		return AnswerLater(exchange, static_cast<std::int32_t>(NetworkError::InternalError), exception.what());
	}
	if (isDisposed && !wasDisposed) return; // by an observer
	if (isLogging())
		logger_->LogDebug("Performing web request",
			{{"method", exchange->record->method}, {"url", exchange->logUrl}, {"current_attempt", exchange->attempt},
				{"max_attempts", exchange->options.exponentialBackoffMaxAttempts}});
	exchange->request->Send(
		WhileOpen(exchange, [this](const auto& exchange, PlatformEngineWebRequestResponse response) {
			Complete(exchange, std::move(response));
		}));
}

void PlatformNetworking::BuildRequest(Exchange& exchange) const {
	const HttpRecord& record = *exchange.record;
	RequestUri uri(record.url);
	uri.AddQuery(record.queryParameters);
	exchange.host = uri.host();
	exchange.logUrl = uri.ToLogText();

	exchange.request = sharedRequest ? sharedRequest : std::make_shared<PlatformEngineWebRequest>();
	exchange.request->SetUri(uri.ToText());
	exchange.request->SetMethod(record.method);
	SetHeaders(exchange);
	if (!record.body.empty()) exchange.request->SetBody(record.body);
	exchange.request->SetTimeout(exchange.options.requestTimeoutInSeconds);
}

void PlatformNetworking::SetHeaders(const Exchange& exchange) const {
	IPlatformEngineWebRequest& request = *exchange.request;
	const HttpFields& own = exchange.record->headers;
	request.SetRequestHeader("Content-Type", "application/json; charset=UTF-8");

	const bool usesPlatformHeaders = exchange.options.enablePlatformHeaders || hosts.Contains(exchange.host);
	const bool mayReplaceThem = usesPlatformHeaders && exchange.options.overridePlatformHeaders;
	if (usesPlatformHeaders) {
		for (const auto& [key, header] : persistentHeaders) {
			if (!mayReplaceThem || !own.Get(key)) request.SetHostHeader(header.name, header.value);
		}
	}
	for (const auto& header : std::views::reverse(own.entries())) {
		// The player's token may be set by the caller before the platform has one.
		const std::string key = ToLower(header.name);
		const bool isReplacement = mayReplaceThem &&
			(persistentHeaders.Contains(key) || PlatformServiceHosts::IsPlatformHeader(key));
		if (!isReplacement)
			SetOwnHeader(request, header);
		else if (const auto value = own.Get(key))
			request.SetHostHeader(key, *value);
	}
}

void PlatformNetworking::SetOwnHeader(IPlatformEngineWebRequest& request, const HttpFields::Entry& header) const {
	for (const std::string& value : header.values) {
		if (!PlatformServiceHosts::IsPlatformHeader(header.name))
			request.SetRequestHeader(header.name, value);
		else if (logger_)
			logger_->LogWarning("Platform default header '" + header.name + "' cannot be overwritten.");
	}
}

void PlatformNetworking::Complete(
	const std::shared_ptr<Exchange>& exchange, PlatformEngineWebRequestResponse response) {
	if (isLogging()) exchange->fields = FieldsOf(*exchange, response);
	EmitRequestDurationMetric(*exchange, response);
	WarnOfOutage(exchange->host, response);
	const RetryDecision decision = DecideRetry(response, exchange->options, exchange->repetition, exchange->attempt);
	exchange->wasLost |= exchange->isChange() && response.isLost();
	if (isLogging()) {
		if (response.isError) logger_->LogDebug("Request failed", exchange->fields);
		logger_->LogDebug(decision.reason, exchange->fields, {decision.waitInSeconds.value_or(0)});
	}
	if (decision.waitInSeconds) {
		// The end of the app waits neither for the network to return, nor for what nobody listens to.
		if (!response.wasSent || !exchange->receiver) exchange->upload.reset();
		return RetryAfter(*decision.waitInSeconds, exchange);
	}
	const bool isRefused = response.statusCode / 100 == 4;
	if (response.isTimeout || (response.isError && !isRefused && exchange->attempt > 1)) GiveUpWaiting(*exchange);
	const bool isFailed = response.isFailed();
	// Limited for the same reason as the wait in AskAgain.
	if (exchange->isOutdated && (!isFailed || isRefused) && ++exchange->outdatedResponses <= 10)
		return AskAgain(exchange);
	Answer(exchange,
		{.rawData = std::move(response.data),
			.statusCode = response.isTimeout ? static_cast<std::int32_t>(NetworkError::Timeout) : response.statusCode,
			.error = isFailed ? std::optional(NetworkResponseError{std::move(response.errorMessage)}) : std::nullopt,
			.retryAfterInSeconds = response.retryAfterInSeconds});
}

void PlatformNetworking::RetryAfter(std::int32_t seconds, const std::shared_ptr<Exchange>& exchange) {
	const auto retry = WhileOpen(exchange, [this, attempt = exchange->attempt](const auto& exchange) {
		if (exchange->attempt == attempt) Retry(exchange);
	});
	threading->DispatchAfter(seconds * 1000, retry);
	// While the app is paused or ends, no frames run, whose time the other counts.
	MainThread::PostAfter(seconds, retry);
}

void PlatformNetworking::Retry(const std::shared_ptr<Exchange>& exchange) {
	if (isLogging()) logger_->LogDebug("Retrying request", exchange->fields);
	exchange->request->Release();
	++exchange->attempt;
	PerformRequest(exchange);
}

// Fails a request that cannot be sent. Asynchronously, since callers expect the response after the call returns.
void PlatformNetworking::AnswerLater(
	const std::shared_ptr<Exchange>& exchange, std::int32_t statusCode, std::string message) {
	exchange->upload.emplace();
	MainThread::Post(WhileOpen(exchange, [this, statusCode, message = std::move(message)](const auto& exchange) {
		Answer(exchange, {{}, statusCode, NetworkResponseError{message}});
	}));
}

void PlatformNetworking::Answer(const std::shared_ptr<Exchange>& exchange, RawNetworkResponse response) {
	std::erase(open, exchange);
	if (exchange->request) exchange->request->Release();
	response.wasLost = exchange->wasLost;
	// By itself, it would count as a response that cannot be read, and the caller would hear of no doubt.
	if (response.wasLost && !response.error && IsWebPage(response)) response.error.emplace(WebPageReceived);
	if (response.error) response.error->message += response.doubt();
	SendNextChange(*exchange, response.statusCode);
	for (const auto& other : std::vector(open)) {
		if (isDisposed) break; // by an observer of the requests that were sent here
		if (std::erase(other->awaitedChanges, exchange) > 0 && other->awaitedChanges.empty()) PerformRequest(other);
	}
	const Receiver receiver = std::exchange(exchange->receiver, nullptr);
	if (receiver && !isDisposed) receiver(std::move(response));
}

// Logging and metrics

// Names the cause once, until the host responds again.
void PlatformNetworking::WarnOfOutage(const std::string& host, const PlatformEngineWebRequestResponse& response) {
	const bool isUsable = !response.isError || response.statusCode >= 400;
	if (isUsable) {
		hostsWithoutResponse.erase(host);
	} else if (hostsWithoutResponse.insert(host).second && logger_) {
		logger_->LogWarning("No usable response from {0}: {1}", {}, {host, response.reason});
	}
}

bool PlatformNetworking::isLogging() const { return logger_ && logger_->logLevel() >= PlatformLogLevel::Debug; }

LogFields PlatformNetworking::FieldsOf(const Exchange& exchange, const PlatformEngineWebRequestResponse& response) {
	return {{"method", exchange.record->method}, {"url", exchange.logUrl}, {"status_code", ToText(response.statusCode)},
		{"success", ToText(!response.isFailed())}};
}

void PlatformNetworking::EmitRequestDurationMetric(
	const Exchange& exchange, const PlatformEngineWebRequestResponse& response) {
	const double milliseconds = 1000 * exchange.time.seconds();
	if (isLogging()) logger_->LogDebug("Request took {0}ms", exchange.fields, {milliseconds});
	// Telemetry exports are not measured, since each would cause another.
	if (!requestDurationHistogram || hosts.telemetryHost.contains(exchange.host)) return;
	requestDurationHistogram->Observe(milliseconds,
		{{"method", exchange.record->method}, {"service_host", exchange.host},
			{"status_code", ToText(response.statusCode)}, {"success", ToText(!response.isFailed())}});
}

} // namespace velmora
