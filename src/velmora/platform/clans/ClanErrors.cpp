/*
 * Turns a failed response of the clans service or the recommendation service into a ClanError.
 * Both converters use DefaultErrors for the cases that the transport or the HTTP status settles
 * alone. What it leaves open is decided by the words of the reason for the clans service, and by
 * status 404 for the recommendation service.
 */
#include "velmora/platform/clans/ClanErrors.h"

#include "velmora/base/records/Record.h"
#include "velmora/base/text/Text.h"

namespace velmora {

using enum ClanErrorType;

namespace {

struct KnownReason {
	std::string_view words;
	ClanErrorType type;
	// Zero accepts any status; otherwise the words count only together with this one.
	std::int32_t onlyWithStatus = 0;
};

// Searched from top to bottom, and the first match wins. The words must be in lower case, because
// they are compared with the lower-cased reason.
constexpr KnownReason KnownReasons[] = {
	{"a search term was not provided to find a clan", InvalidInputData},
	{"doesn't own clan", Forbidden},
	{"game was not found", AppNotFound},
	{"player was not found", UserNotFound},
	{"clan was not found", ClanNotFound},
	{"membership was not found", MembershipNotFound},
	{"reached max clans", MaxClansReached},
	{"reached max members", MaxMembersReached},
	{"text index required", AppNotFound, 500},
	{"cannot delete membership for player", Forbidden},
	{"cannot promote member that is already level", MaxLevelReached},
	{"cannot demote member that is already level", MinLevelReached},
	{"cannot deny membership that was already approved or denied", AlreadyProcessed},
	{"cannot approve membership that was already approved or denied", AlreadyProcessed},
	{"cannot deny membership for player", Forbidden},
	{"cannot approve membership for player", Forbidden},
};

// Parses the raw body again. A body that is not valid JSON gives "Unknown reason" instead of an
// exception.
std::string ReasonIn(const PlatformNetworkResponse<JsonValue>& response, const char* member) {
	try {
		return FromJson<std::optional<std::string>>(JsonValue::Parse(response.rawData)[member])
			.value_or("Unknown reason");
	} catch (const JsonException&) {
		return "Unknown reason";
	}
}

// The order of the checks decides: with a deserialization exception, a 401 is still Forbidden, but
// a 400 becomes a ServerError without its reason. An empty result leaves the decision to the
// caller.
std::optional<ClanError> DefaultErrors(const PlatformNetworkResponse<JsonValue>& response) {
	if (!response.error) return ClanError{ServerError, "An unknown error happened when making a request"};
	if (response.statusCode <= 0) return ClanError{ServerError, response.error->message}; // there was no response
	if (response.statusCode == 401) return ClanError{Forbidden, "Unauthorized request to Clans service"};
	if (response.deserializationException)
		return ClanError{ServerError, "Deserialization exception for request to Clans service"};
	if (response.statusCode == 400) return ClanError{InvalidInputData, ReasonIn(response, "reason")};
	return std::nullopt;
}

} // namespace

ClanError ConvertResponseErrorToClansError(const PlatformNetworkResponse<JsonValue>& response) {
	// Comes before the default errors, so that a lost response is reported as an unknown outcome
	// and not as a plain failure.
	if (response.wasLost) return {ServerError, std::string("The outcome is unknown") + response.doubt()};
	if (const auto error = DefaultErrors(response)) return *error;
	const std::string reason = ReasonIn(response, "reason");
	const std::string lowerCase = ToLower(reason);
	// A 404 with "Clan was not found" gives ClanNotFound and keeps the reason's original case.
	// Unknown words end as ServerError below.
	for (const auto& [words, type, status] : KnownReasons)
		if (lowerCase.contains(words) && (status == 0 || status == response.statusCode)) return {type, reason};
	return {ServerError, reason};
}

ClanError ConvertRecommendationResponseErrorToClansError(const PlatformNetworkResponse<JsonValue>& response) {
	return DefaultErrors(response).value_or(
		ClanError{response.statusCode == 404 ? AppNotFound : ServerError, ReasonIn(response, "description")});
}

} // namespace velmora
