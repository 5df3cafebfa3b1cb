/*
 * Turns the mailbox operations into REST calls. Each operation builds its route from checked,
 * escaped segments and hands it to Send, which throws a MailboxException when the response failed.
 * The lists in a reply may hold nulls, so they pass through Present before they reach the public
 * response types. A successful reply without data counts as an empty list, except when a claim is
 * marked, where it is an error.
 */
#include "platform/mailbox/MailboxApi.h"

#include "base/records/Record.h"
#include "base/text/Text.h"
#include "platform/core/Failures.h"
#include "platform/core/identity/IPlatformPlayer.h"
#include "platform/core/networking/PercentEncoding.h"
#include "platform/core/networking/PlatformServiceHosts.h"

namespace Velmora {

namespace {

// A list may hold nulls, which are dropped.
template<class T>
using WireList = std::vector<std::optional<T>>;

// Keeps the order of the rest: [a, null, b] becomes [a, b].
template<class T>
std::vector<T> Present(const WireList<T>& list) {
	std::vector<T> items;
	for (const auto& item : list)
		if (item) items.push_back(*item);
	return items;
}

struct ClaimsApiResponse {
	WireList<Claim> claims;
	WireList<Claim> successfulClaims; // after adding one
	void List(Members& m) { m("claims", claims)("successfulClaims", successfulClaims); }
};

struct ClaimResponse {
	std::optional<std::string> message;
	bool success = false;
	void List(Members& m) { m("message", message)("success", success); }
};

// Returns the argument itself, not a copy, so the result must not outlive the value passed in.
const std::string& Required(const std::string& value, const char* complaint) {
	if (IsBlank(value)) throw MailboxException(complaint);
	return value;
}

// Percent-encoding leaves dots as they are, so an id of "." or ".." would act as a path step and
// change the route. Such ids are refused like blank ones.
std::string RequiredSegment(const std::string& id, const char* complaint) {
	if (IsDotSegment(id)) throw MailboxException(complaint);
	return PathSegment(Required(id, complaint));
}

// A transport or service error takes precedence over the body. Status 404 with only the body
// "gone" gives "HTTP 404, Body: gone".
MailboxException FailureOf(const RawNetworkResponse& response) {
	std::string message = Format("HTTP {0}", response.statusCode);
	if (response.error)
		message += ", Error: " + response.error->message;
	else if (!response.rawData.empty())
		message += ", Body: " +
			(ToUtf8(ToUtf16(response.rawData)) == response.rawData ? response.rawData : "<invalid UTF-8>");
	return MailboxException(message, response.statusCode);
}

} // namespace

std::string MailboxException::ToText() const {
	return "MailboxException: " + message() + (httpStatusCode ? Format("\nHTTP Status: {0}", *httpStatusCode) : "");
}

MailboxApi::MailboxApi(std::shared_ptr<IPlatformNetworkingInternal> networking,
	std::shared_ptr<IPlatformIdentification> identification, std::shared_ptr<IPlatformDeviceInfo> deviceInfo,
	MailboxOptions options)
	: networking(std::move(networking)),
	  identification(std::move(identification)),
	  deviceInfo(std::move(deviceInfo)),
	  options(std::move(options)),
	  baseUrl(PlatformServiceHosts::UrlFromSettings(&PlatformServiceHosts::mailboxHost)) {}

// The arguments are taken by value because the coroutine may outlive the caller's temporaries
// while it waits.
template<class T>
Task<std::optional<T>> MailboxApi::Send(HTTPMethod method, std::string route, RequestBody body, HttpFields query) {
	const auto response = co_await networking->SendRequestAsync<T>(method, baseUrl + route, {}, body, query);
	if (!IsSuccess(response)) throw FailureOf(response);
	co_return response.data;
}

std::string MailboxApi::ProjectSegment() const {
	// Only an empty override falls back to the tenant id. One made of spaces is still chosen, and
	// then refused as blank.
	const std::string& chosen = options.mailboxProjectIdOverride;
	return RequiredSegment(chosen.empty() ? identification->tenantId() : chosen,
		"MailboxProjectIdOverride is required. Either provide it in MailboxOptions or ensure tenantId is configured.");
}

std::string MailboxApi::ClaimsRoute() const {
	const std::string player = RequiredSegment(identification->player()->accountId(), "PlayerId is required");
	return "/games/" + ProjectSegment() + "/players/" + player + "/claims";
}

Task<MailsResponse> MailboxApi::GetMails() {
	const RegionInfo region = deviceInfo->region();
	// The account id is not required here, unlike in ClaimsRoute. Any platform other than Android
	// is sent as "ios".
	const HttpFields query{{"player", PercentEncoded(identification->player()->accountId())},
		{"platform", deviceInfo->system().platform == PlatformType::Android ? "android" : "ios"},
		{"region", PercentEncoded(region.countryCode)}, {"language", PercentEncoded(region.languageCode)},
		{"build_number", PercentEncoded(identification->gameBuildNumber())}};
	const auto mails = co_await Send<WireList<Mail>>(
		HTTPMethod::Get, "/public/" + ProjectSegment() + "/news", {}, query);
	co_return MailsResponse{Present(mails.value_or(WireList<Mail>()))};
}

Task<ClaimsResponse> MailboxApi::GetClaims() {
	const auto response = co_await Send<ClaimsApiResponse>(HTTPMethod::Get, ClaimsRoute());
	co_return ClaimsResponse{Present(response.value_or(ClaimsApiResponse()).claims)};
}

Task<> MailboxApi::MarkAsClaimed(std::string claimId) {
	const std::string claim = RequiredSegment(claimId, "Claim ID cannot be null or empty");
	const auto response = co_await Send<ClaimResponse>(HTTPMethod::Put, ClaimsRoute() + "/" + claim + "/claim");
	if (!response) throw MailboxException("Claim response data is null");
	// A successful HTTP status is not enough: the body must also say success, which is false by
	// default.
	if (!response->success) throw MailboxException(response->message.value_or("Claim was not successful"));
}

Task<ClaimsResponse> MailboxApi::AddClaim(
	std::string message, MailResources resources, std::string sourceName, std::string sourceId) {
	// The required texts are checked while the body is built, so a blank one throws before any
	// request is sent. Resources go unchecked.
	JsonValue body;
	body["claim"]["message"] = Required(message, "Message is required");
	body["claim"]["resources"] = ToJsonValue(resources);
	body["source"]["name"] = Required(sourceName, "Source name is required");
	body["source"]["id"] = Required(sourceId, "Source ID is required");
	const auto response = co_await Send<ClaimsApiResponse>(HTTPMethod::Post, "/v2" + ClaimsRoute(), body);
	co_return ClaimsResponse{Present(response.value_or(ClaimsApiResponse()).successfulClaims)};
}

} // namespace Velmora
