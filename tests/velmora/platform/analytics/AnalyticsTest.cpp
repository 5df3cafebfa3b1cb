#include "kit/OnlineFixture.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/phone/desktop/AnalyticsFile.h"
#include "velmora/platform/analytics/AnalyticsOptions.h"
#include "velmora/platform/analytics/IAnalytics.h"

namespace {

struct CallingLogger : IAnalyticsLogger {
	std::function<void()> call;
	explicit CallingLogger(std::function<void()> call) : call(std::move(call)) {}
	void LogEvent(const std::string&, const AnalyticsParameters&, bool) override { call(); }
};

class PlatformAnalyticsTest : public OnlineFixture {
protected:
	JsonValue LastWrittenEvent() {
		platform->analytics->TriggerAllEventsUpload();
		return JsonValue::Parse(Split(Trim(Files::ReadAllText(AnalyticsFile::path())), "\n").back());
	}
	std::shared_ptr<IAnalyticsLogger> Noting(char name) {
		return std::make_shared<CallingLogger>([this, name] { order += name; });
	}

	std::string order;
};

} // namespace

TEST_F(PlatformAnalyticsTest, EventsReachTheBackEndWithTheCurrentAccountAsAHeader) {
	const auto analytics = SignIn(Builder().WithAnalytics())->analytics;
	const std::string other = "11111111-2222-3333-4444-555555555555";
	dynamic_cast<IPlatformAccountManagerInternal&>(*platform->account).SwitchAccount(other, std::nullopt);
	WaitFor([&] { return accountId() == other; });
	analytics->SetIdentifier("VQZPlayerId", "forged");
	analytics->SetIdentifier(" ", "blank");
	analytics->SetIdentifier("cohort", "7");
	analytics->SendEvent("Won", {{"z", "1"}, {"a", "2"}});

	const JsonValue event = LastWrittenEvent();
	EXPECT_EQ(event["parameters"].Write(), R"({"z":"1","a":"2"})");
	EXPECT_EQ(event["headers"]["application"], "android-project");
	EXPECT_EQ(event["headers"]["QJXAccountId"], other);
	EXPECT_EQ(event["headers"]["VQZPlayerId"], other);
	EXPECT_EQ(event["headers"]["cohort"], "7");
	EXPECT_FALSE(event["headers"].Find(" "));
}

TEST_F(PlatformAnalyticsTest, ALegacyAppIdIsUsedWithAWarningAndOnePrefix) {
	Build(Builder().WithAnalytics("android-old"));
	EXPECT_EQ(LastWrittenEvent()["headers"]["application"], "android-old");
	EXPECT_TRUE(log.Has(LogKind::Warning, "Use of HalvexAppId detected."));
}

TEST_F(PlatformAnalyticsTest, LoggersAreCalledOnceEachInTheirPlaces) {
	const auto a = Noting('a');
	const auto analytics = Build(Builder().WithAnalytics({.loggers = {a, Noting('b'), a}}))->analytics;
	const auto send = [&] {
		order.clear();
		analytics->SendEvent("Won");
		return order;
	};
	EXPECT_EQ(send(), "ab");
	analytics->RemoveLogger(a);
	analytics->AddLogger(Noting('c'));
	EXPECT_EQ(send(), "cb");

	analytics->AddLogger(std::make_shared<CallingLogger>([&] { analytics->AddLogger(a); }));
	EXPECT_EQ(send(), "cb");
	EXPECT_EQ(send(), "cba");

	const auto failing = std::make_shared<CallingLogger>([] { throw InvalidOperationException("broken"); });
	analytics->AddLogger(failing);
	analytics->AddLogger(Noting('d'));
	EXPECT_THROW(send(), InvalidOperationException);
	EXPECT_EQ(order, "cba");
}
