#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/core/Result.h"

namespace velmora {

ENUM(ReportReason, Spam, Cheating, Doxxing, InappropriateName, SelfHarm, SexualContent, ViolenceOrHarassment,
	HateSpeech, ChildSafety);
using ReportReasons = std::vector<ReportReason>;

struct UserReportResult {
	std::optional<std::string> reportId;

	void List(Members& m) { m("report_id", reportId); }
};

// Sends reports about players, clans and chat messages to the moderation service. `message` and `email` come from the
// reporting player. The input is sent without validation.
class IUserReport {
public:
	using Sent = Task<Result<UserReportResult>>;

	virtual ~IUserReport() = default;
	virtual Sent SendChatMessageReport(ReportReasons reasons, std::string message, std::string reportedAccountId,
		std::string chatMessageId, std::string chatMessage, std::int64_t chatMessageTimestamp,
		std::optional<std::string> email) = 0;
	virtual Sent SendClanReport(ReportReasons reasons, std::string message, std::string reportedClanId,
		std::string clanName, std::string clanDescription, std::string clanTag, std::optional<std::string> email) = 0;
	virtual Sent SendPlayerReport(ReportReasons reasons, std::string message, std::string reportedAccountId,
		std::string reportedAccountName, std::optional<std::string> email) = 0;
};

} // namespace velmora
