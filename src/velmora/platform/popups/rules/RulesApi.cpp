/*
 * Fetches the rules for popup actions over HTTP and hands them to the success or failure callback.
 * GetRules starts a fetch, HandleSecnetCallback sorts the response by status code, and Retry
 * schedules the next request until there is a final result. isDownloading stays set over all
 * retries and even while paused, so at most one fetch is in progress.
 */
#include "velmora/platform/popups/rules/RulesApi.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/platform/core/threading/IPlatformThreading.h"
#include "velmora/platform/popups/api/ServiceEndpoint.h"

namespace velmora::Popups {

namespace {

constexpr char RaRules[] = "remote action rules";
// In milliseconds. The actual exponential backoff happens in the HTTP client within each attempt.
constexpr std::int32_t RetryTimeout = 1;
constexpr std::int32_t MaxRetryTimeout = 30;

} // namespace

RulesApi::RulesApi(std::shared_ptr<const PTConfig> config, std::string baseUrl, const std::string& tenantId,
	Callback<ApiConfig> onSuccess, Callback<ApiError> onFailure)
	: config(std::move(config)), onSuccess(std::move(onSuccess)), onFailure(std::move(onFailure)) {
	if (baseUrl.empty()) return;
	if (!baseUrl.ends_with('/')) baseUrl += '/';
	url = baseUrl + "api/v1/tenants/" + PathSegment(tenantId) + "/rules";
}

void RulesApi::GetRules() {
	// The flag is set before the address is checked. Fail clears it again, so a later call reports
	// the missing address once more instead of being ignored.
	if (std::exchange(isDownloading, true)) return;
	if (url.empty()) return Fail({0, "the rules service has no address"});
	retryDelay = RetryTimeout;
	GetRulesNow();
}

void RulesApi::Resume() {
	isPauseAsked = false;
	// Only a retry held back by Pause has to be restarted. If a request is still running or its
	// retry is already scheduled, another one would run beside it.
	if (!std::exchange(isPaused, false) || !isDownloading) return;
	retryDelay = RetryTimeout;
	Retry();
}

void RulesApi::GetRulesNow() {
	config->networking->SendRequest<ApiConfig>(HTTPMethod::Get, url, {}, {},
		{{"player_id", PercentEncoded(config->playerId)}}, {},
		WhileAlive(this, [this](const auto& response) { HandleSecnetCallback(response); }));
}

void RulesApi::HandleSecnetCallback(const PlatformNetworkResponse<ApiConfig>& response) {
	const std::int32_t status = response.statusCode;
	if (status >= 500) {
		config->logger->LogWarning("failed to get liveops {0} will retry; status code: {1}", {}, {RaRules, status});
		Retry();
	} else if (status >= 300) {
		const std::string message = Format("failed to get liveops {0}; status code: {1}", RaRules, status);
		config->logger->LogWarning(message);
		Fail({status, message});
	} else if (status >= 200) {
		config->logger->LogDebug("got remote-actions data: {0}", {}, {response.rawData});
		HandleData(response);
	} else {
		config->logger->LogError("failed to get liveops {0}: invalid response. statusCode={1} payload={2}", {},
			{RaRules, status, response.error ? response.error->message : ""});
		Retry();
	}
}

void RulesApi::HandleData(const PlatformNetworkResponse<ApiConfig>& response) {
	// Cleared before the callback, so that it can start the next fetch. An exception thrown by
	// onSuccess itself also ends in onFailure, not only one from parsing.
	isDownloading = false;
	try {
		onSuccess(DataOf(response));
	} catch (const std::exception&) {
		Fail({response.statusCode, "exception occurred when parsing and processing response data",
			std::current_exception()});
	}
}

void RulesApi::Retry() {
	isPaused = isPauseAsked;
	if (isPaused) return;
	config->threading->DispatchAfter(retryDelay, WhileAlive(this, [this] { GetRulesNow(); }));
	// The delays go 1, 2, 4, 8, 16, 30 and then stay at 30.
	retryDelay = std::min(2 * retryDelay, MaxRetryTimeout);
}

void RulesApi::Fail(const ApiError& error) {
	isDownloading = false;
	onFailure(error);
}

} // namespace velmora::Popups
