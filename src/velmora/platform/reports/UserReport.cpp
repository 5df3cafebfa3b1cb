#include "velmora/platform/reports/UserReport.h"

#include "velmora/base/records/Record.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/identity/IPlatformPlayer.h"
#include "velmora/platform/core/networking/PlatformServiceHosts.h"

namespace velmora {

struct UserReport::Report {
	std::string kind; // used in log messages
	std::string route;
	ReportReasons reasons;
	std::string message;
	std::optional<std::string> email;
	OrderedMap<std::string, std::string> subject; // fields specific to this kind of report
};

namespace {

std::string Capitalized(std::string word) {
	word.front() = static_cast<char>(std::toupper(word.front()));
	return word;
}

} // namespace

UserReport::UserReport(std::shared_ptr<IPlatformLogger> logger, std::shared_ptr<IPlatformNetworkingInternal> networking,
	std::shared_ptr<IPlatformIdentification> identification, std::shared_ptr<IPlatformDeviceInfo> device)
	: logger(logger->WithPrefix("[UserReport]")),
	  networking(std::move(networking)),
	  identification(std::move(identification)),
	  device(std::move(device)) {}

UserReport::Sent UserReport::SendChatMessageReport(ReportReasons reasons, std::string message,
	std::string reportedAccountId, std::string chatMessageId, std::string chatMessage,
	std::int64_t chatMessageTimestamp, std::optional<std::string> email) {
	return Send({"chat message", "chat-message", std::move(reasons), std::move(message), std::move(email),
		{{"reported_account_id", reportedAccountId}, {"message_id", chatMessageId}, {"chat_message", chatMessage},
			{"message_timestamp", std::to_string(chatMessageTimestamp)}}});
}

UserReport::Sent UserReport::SendClanReport(ReportReasons reasons, std::string message, std::string reportedClanId,
	std::string clanName, std::string clanDescription, std::string clanTag, std::optional<std::string> email) {
	return Send({"clan", "clan", std::move(reasons), std::move(message), std::move(email),
		{{"reported_clan_id", reportedClanId}, {"clan_name", clanName}, {"clan_description", clanDescription},
			{"clan_tag", clanTag}}});
}

UserReport::Sent UserReport::SendPlayerReport(ReportReasons reasons, std::string message, std::string reportedAccountId,
	std::string reportedAccountName, std::optional<std::string> email) {
	return Send({"player", "player", std::move(reasons), std::move(message), std::move(email),
		{{"reported_account_id", reportedAccountId}, {"reported_account_name", reportedAccountName}}});
}

UserReport::Sent UserReport::Send(Report report) {
	logger->LogInfo("Sending " + report.kind + " report...");
	std::vector<std::string> reasonNames;
	for (const ReportReason reason : report.reasons) reasonNames.push_back(Format("{0}", reason));
	OrderedMap<std::string, JsonValue> body{{"account_id", identification->player()->accountId()},
		{"reason", ToJsonValue(reasonNames)}, {"tenant_id", identification->tenantId()}, {"message", report.message},
		{"email", ToJsonValue(report.email)}};
	for (const auto& [key, value] : report.subject) body.Set(key, value);
	body.Set("country", device->region().countryCode);

	const std::string url = PlatformServiceHosts::UrlFromSettings(&PlatformServiceHosts::userReportHost) +
		"/user-report/" + report.route;
	// Better two reports than none.
	const auto response = co_await networking->SendRequestAsync<UserReportResult>(
		{.method = HTTPMethod::Post, .url = url, .body = body, .repetition = Repetition::IsHarmless});
	if (!response.error && response.statusCode == 200 && !IsWebPage(response)) {
		logger->LogInfo(Capitalized(report.kind) + " report sent successfully.");
		co_return response.data.value_or(UserReportResult());
	}
	const auto failure = FailureOfStatus(response);
	logger->LogError("Failed to send " + report.kind + " report.", {{"exception", TextOf(failure)}});
	co_return failure;
}

} // namespace velmora
