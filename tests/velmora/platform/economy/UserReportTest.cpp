#include "kit/OnlineFixture.h"
#include "velmora/platform/device/IPlatformDeviceInfo.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/reports/IUserReport.h"

class UserReportTest : public OnlineFixture {};

TEST_F(UserReportTest, SendsTheFieldsInOrderAndWordsFailures) {
	const auto reports = SignIn(Builder().WithUserReport())->userReport;
	const auto sent = Await(
		reports->SendChatMessageReport({ReportReason::Spam, ReportReason::Cheating}, "", "them", "m1", "hi", -5, {}));
	EXPECT_EQ(sent.value().reportId, "1");
	EXPECT_EQ(services.requests("/user-report/chat-message").at(0).body,
		R"({"account_id":")" + accountId() + R"(","reason":["Spam","Cheating"],"tenant_id":")" +
			platform->identification->tenantId() +
			R"(","message":"","email":null,"reported_account_id":"them","message_id":"m1","chat_message":"hi",)"
			R"("message_timestamp":"-5","country":")" +
			platform->deviceInfo->region().countryCode + "\"}");
	EXPECT_EQ(Await(reports->SendClanReport({}, "", "c", "name", "", "TAG", "a@b.test")).value().reportId, "2");

	// The last is the login page of a hotel's network.
	for (const auto& [status, text] :
		{std::pair{401, "unauthorized"}, {403, "unexpected error: 403"}, {200, "unexpected error: 200"}}) {
		services.Inject({.kind = FaultKind::Error,
			.path = "/user-report",
			.count = 1,
			.status = status,
			.body = "<html>Welcome</html>"});
		const auto refused = Await(reports->SendPlayerReport({}, "", "them", "Them", {}));
		EXPECT_THAT(TextOf(refused.exception()), testing::EndsWith(text));
	}
}
