#include "kit/FullDisk.h"
#include "kit/OnlineFixture.h"
#include "velmora/engine/phone/desktop/MemoryAttribution.h"
#include "velmora/platform/PlatformFakes.h"
#include "velmora/platform/account/facebook/DesktopFacebookSdk.h"
#include "velmora/platform/analytics/AnalyticsOptions.h"
#include "velmora/platform/attribution/ISingular.h"

namespace {

class SingularTest : public OnlineFixture {
protected:
	ISingular& Start(PlatformEnvironment environment = PlatformEnvironment::Production) {
		analytics->events.clear();
		return *Build(VelmoraPlatformBuilder(VelmoraPlatformOptions("project", environment))
						  .WithSingular()
						  .WithAnalytics({.customAnalytics = analytics}))
					->singular;
	}
	std::vector<AnalyticsParameters> Sent(const std::string& id) const {
		std::vector<AnalyticsParameters> found;
		for (const auto& event : analytics->events) {
			if (event.id == id) found.push_back(event.parameters);
		}
		return found;
	}
	static std::string Summary(const ISingular& singular) {
		return singular.attributionSource() + "|" + singular.attributionCampaign() + "|" +
			singular.attributionCreative();
	}

	const std::shared_ptr<MemoryAttribution> sdk = Make<MemoryAttribution>();
	const Replaced<IAttribution> replaced{sdk};
	const std::shared_ptr<FakeAnalytics> analytics = std::make_shared<FakeAnalytics>();
};

} // namespace

TEST_F(SingularTest, StartsOnlyWithTheKeyOfItsEnvironment) {
	Start();
	EXPECT_FALSE(sdk->isStarted);
	PlatformSettings::Current().Override(
		JsonValue::Parse(R"({"Singular":{"ProductionKey":"p","DevelopmentKey":"d"}})"));
	Start();
	EXPECT_EQ(sdk->settings.key, "p");
	Start(PlatformEnvironment::Staging);
	EXPECT_EQ(sdk->settings.key, "d");
}

TEST_F(SingularTest, HandsOverTheIdsAndMirrorsEvents) {
	sdk->appInstanceId = "instance";
	ISingular& singular = Start();
	EXPECT_EQ(sdk->userId, accountId());
	EXPECT_EQ(singular.GetGlobalProperties().At("fiu"), platform->identification->deviceId());
	WaitFor([this] { return !Sent("singular:ConfigureAppInstanceId").empty(); });
	EXPECT_EQ(singular.GetGlobalProperties().At("appInstanceId"), "instance");

	singular.SendCustomRevenueEvent("gems", "EUR", 4.99);
	EXPECT_EQ(Sent("singular:CustomRevenueEvent").at(0).At("amount"), "4.99");
	EXPECT_EQ(sdk->events.back().amount, 4.99);
}

TEST_F(SingularTest, ReportsTheFacebookIdOnlyWithAValidAppIdAndThenEvenWithoutOne) {
	const auto facebook = std::make_shared<DesktopFacebookSdk>();
	const Replaced<IFacebookSdk> replacedFacebook(facebook);
	Start();
	WaitFor([this] { return !Sent("singular:ConfigureAppInstanceId").empty(); });
	EXPECT_TRUE(Sent("singular:ConfigureFBAnon").empty());

	facebook->settings.isValidAppId = true;
	for (const std::string id : {"", "anonymous"}) {
		sdk->anonymousId = id;
		const ISingular& singular = Start();
		WaitFor([this] { return !Sent("singular:ConfigureFBAnon").empty(); });
		EXPECT_EQ(Sent("singular:ConfigureFBAnon").at(0).At("anonId"), id);
		EXPECT_EQ(singular.GetGlobalProperties().Contains("fbAnon"), !id.empty());
	}
}

TEST_F(SingularTest, ReadsTheFirstTextOfEachValueUnlessThePassthroughReplacesIt) {
	const ISingular& singular = Start();
	const std::pair<const char*, const char*> cases[] = {
		{R"({"network":"Organic","campaign":"c1","campaign_id":42,"passthrough":"creative_banner7"})",
			"Organic|c1|banner7"},
		{R"({"campaign_id":"77","passthrough":"campaign_summer"})", "|summer|"},
		{R"({"campaign_name":1,"campaign_id":"77","creative_id":"9","passthrough":"other"})", "|77|9"},
		{"null", "|77|9"},
	};
	for (const auto& [data, expected] : cases) {
		sdk->data.Set(JsonValue::Parse(data));
		EXPECT_EQ(Summary(singular), expected);
	}
	EXPECT_EQ(Sent("singular:AttributionFailed").at(0).At("type"), "processing_received_data");
}

TEST_F(SingularTest, AFullDiskHidesNoData) {
	const ISingular& singular = Start();
	int changes = 0;
	platform->singular->attributionChanged().Bind([&] { ++changes; });
	{
		const FullDisk disk;
		sdk->data.Set(JsonValue::Parse(R"({"network":"Ads"})"));
	}
	EXPECT_EQ(Summary(singular), "Ads||");
	EXPECT_EQ(changes, 1);
	EXPECT_TRUE(Sent("singular:AttributionFailed").empty());
}

TEST_F(SingularTest, DataChangesOnceAndOutlivesTheProcess) {
	int changes = 0;
	Start().attributionChanged().Bind([&] { ++changes; });
	for (int i = 0; i < 2; ++i) sdk->data.Set(JsonValue::Parse(R"({"network":"Ads"})"));
	EXPECT_EQ(changes, 1);
	EXPECT_EQ(Sent("singular:AttributionReceived").size(), 2u);

	folder.RestartProcess();
	EXPECT_EQ(Summary(Start()), "Ads||");
	EXPECT_TRUE(Sent("singular:AttributionReceived").empty());

	Preferences::Current().SetText("Singular_Attribution_RawData", "{broken");
	EXPECT_EQ(Start().attributionData(), "{broken");
	EXPECT_EQ(Sent("singular:AttributionFailed").at(0).At("type"), "parsing_stored_data");
}
