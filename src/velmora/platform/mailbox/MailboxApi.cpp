#include "velmora/platform/mailbox/MailboxApi.h"

#include "velmora/base/records/Record.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/identity/IPlatformPlayer.h"
#include "velmora/platform/core/networking/PercentEncoding.h"
#include "velmora/platform/core/networking/PlatformServiceHosts.h"

namespace velmora {

namespace {

constexpr char NoClaim[] = "Claim ID cannot be null or empty";
constexpr char NoPlayer[] = "PlayerId is required";
constexpr char NoProject[] =
	"MailboxProjectIdOverride is required. Either provide it in MailboxOptions or ensure tenantId is configured.";

// The service's lists may contain nulls, which are skipped.
template<class T>
using WireList = std::vector<std::optional<T>>;

template<class T>
std::vector<T> Present(const WireList<T>& list) {
	std::vector<T> items;
	for (const auto& item : list)
		if (item) items.push_back(*item);
	return items;
}

struct ClaimsApiResponse {
	WireList<Claim> claims;
	WireList<Claim> successfulClaims; // set in the response to AddClaim
	void List(Members& m) { m("claims", claims)("successfulClaims", successfulClaims); }
};

struct ClaimResponse {
	std::optional<std::string> message;
	bool success = false;
	void List(Members& m) { m("message", message)("success", success); }
};

const std::string& Required(const std::string& value, const char* complaint) {
	if (IsBlank(value)) throw MailboxException(complaint);
	return value;
}

std::string Segment(const std::string& id, const char* complaint) {
	if (id.empty() || IsDotSegment(id)) throw MailboxException(complaint);
	return PathSegment(id);
}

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

template<class T>
Task<PlatformNetworkResponse<T>> MailboxApi::Send(
	const char* doing, HTTPMethod method, std::string route, RequestBody body, HttpFields query) {
	PlatformNetworkResponse<T> response;
	try {
		response = co_await networking->SendRequestAsync<T>(method, baseUrl + route, {}, body, query);
	} catch (const std::exception& fault) {
		throw MailboxException(Format("Unexpected error while {0}: {1}", doing, fault.what()));
	}
	if (!IsSuccess(response)) throw FailureOf(response);
	co_return response;
}

std::string MailboxApi::ProjectId() const {
	return options.mailboxProjectIdOverride.empty() ? identification->tenantId() : options.mailboxProjectIdOverride;
}

// A project id of only white space is sent when reading, but rejected when writing.
std::string MailboxApi::ClaimsRoute(HTTPMethod method) const {
	const std::string player = Segment(Required(identification->player()->accountId(), NoPlayer), NoPlayer);
	if (method != HTTPMethod::Get) Required(ProjectId(), NoProject);
	return "/games/" + Segment(ProjectId(), NoProject) + "/players/" + player + "/claims";
}

Task<MailsResponse> MailboxApi::GetMails() {
	const RegionInfo region = deviceInfo->region();
	const HttpFields query{{"player", PercentEncoded(identification->player()->accountId())},
		{"platform", deviceInfo->system().platform == PlatformType::Android ? "android" : "ios"},
		{"region", PercentEncoded(region.countryCode)}, {"language", PercentEncoded(region.languageCode)},
		{"build_number", PercentEncoded(identification->gameBuildNumber())}};
	const auto mails = co_await Send<WireList<Mail>>(
		"getting mails", HTTPMethod::Get, "/public/" + Segment(ProjectId(), NoProject) + "/news", {}, query);
	co_return MailsResponse{Present(mails.data.value_or(WireList<Mail>()))};
}

Task<ClaimsResponse> MailboxApi::GetClaims() {
	const auto response = co_await Send<ClaimsApiResponse>(
		"getting claims", HTTPMethod::Get, ClaimsRoute(HTTPMethod::Get));
	co_return ClaimsResponse{Present(response.data.value_or(ClaimsApiResponse()).claims)};
}

Task<> MailboxApi::MarkAsClaimed(std::string claimId) {
	const std::string claim = Segment(Required(claimId, NoClaim), NoClaim);
	const auto response = co_await Send<ClaimResponse>(
		"claiming", HTTPMethod::Put, ClaimsRoute(HTTPMethod::Put) + "/" + claim + "/claim");
	if (!response.data) throw MailboxException("Claim response data is null");
	if (response.data->success) co_return;
	// After a lost response, "already claimed" may mean this claim or one by another device.
	throw MailboxException(response.data->message.value_or("Claim was not successful") + response.doubt());
}

Task<ClaimsResponse> MailboxApi::AddClaim(
	std::string message, MailResources resources, std::string sourceName, std::string sourceId) {
	JsonValue body;
	body["claim"]["message"] = Required(message, "Message is required");
	body["claim"]["resources"] = ToJsonValue(resources);
	body["source"]["name"] = Required(sourceName, "Source name is required");
	body["source"]["id"] = Required(sourceId, "Source ID is required");
	const auto response = co_await Send<ClaimsApiResponse>(
		"adding claim", HTTPMethod::Post, "/v2" + ClaimsRoute(HTTPMethod::Post), body);
	if (IsWebPage(response)) throw MailboxException(WebPageReceived);
	co_return ClaimsResponse{Present(response.data.value_or(ClaimsApiResponse()).successfulClaims)};
}

} // namespace velmora
