#include "kit/OnlineFixture.h"
#include "services/ExperimentService.h"
#include "velmora/base/bytes/Hash.h"
#include "velmora/platform/PlatformFakes.h"
#include "velmora/platform/analytics/AnalyticsOptions.h"
#include "velmora/platform/builder/VelmoraPlatform.h"
#include "velmora/platform/experiments/IABTest.h"
#include "velmora/platform/experiments/defaults/DefaultSerializer.h"
#include "velmora/platform/experiments/defaults/StoredTests.h"
#include "velmora/platform/remoteconfig/IRemoteConfig.h"

using namespace velmora::Experiments;

namespace {

class ABTestClientTest : public OnlineFixture {
protected:
	void Serve(const std::vector<ABTestTest>& tests) {
		JsonValue document;
		document["VQZABTests"]["tests"] = ToJsonValue(tests);
		document["SegXPTracking"] = ToJsonValue(SegXPTracking{"cohort", "c7"});
		services.Get<ExperimentService>()->SetDocument(document);
	}
	// Starts the platform and waits for so many downloads.
	IABTest& Start(int downloads = 1) {
		Build(Builder().WithABTest().WithRemoteConfig().WithAnalytics(
			{.customAnalytics = std::make_shared<FakeAnalytics>()}));
		const auto left = std::make_shared<int>(downloads);
		VelmoraPlatform::current()->remoteConfig->downloadFinished().Bind([left] { --*left; });
		WaitFor([left] { return *left == 0; });
		return *VelmoraPlatform::current()->abTest;
	}
	static std::string TextOf(const std::vector<ABTestTest>& tests) {
		std::string text;
		for (const ABTestTest& test : tests) text += test.ToText() + " ";
		return text;
	}

	const ABTestTest shop{"shop", "b", 3, "running", true};
	const ABTestTest intro{"intro", "", 1, "running", false};
};

} // namespace

TEST_F(ABTestClientTest, RemembersAttributesAndTracksTests) {
	Serve({shop, intro});
	EXPECT_EQ(TextOf(Start().GetTests()), "shop:3=b intro:1=(undef) ");
	EXPECT_TRUE(Preferences::Current().Has("ABTestLogEventABTestAttributionshop3bc7"));
	EXPECT_TRUE(Preferences::Current().Has("ABTestLogEventABTestAttributionintro1(undef)"));
	WaitFor([this] { return !services.Get<ExperimentService>()->TrackedSlugs("c7").empty(); });
	EXPECT_EQ(services.Get<ExperimentService>()->TrackedSlugs("c7"), std::vector<std::string>{"shop"});

	Serve({{"shop", "a", 4, "finished", false}});
	Start();
	EXPECT_TRUE(services.requests("/remote/config").back().query.ends_with("&abt%5Bshop%5D=3&abt%5Bintro%5D=1"));
	EXPECT_EQ(TextOf(DefaultSerializer().Load()), "shop:4=a intro:1=(undef) ");
	EXPECT_TRUE(DefaultSerializer().Load()[0].isSegxpExperiment);
	Start();
	EXPECT_TRUE(services.requests("/remote/config").back().query.ends_with("=production&abt%5Bintro%5D=1"));
}

TEST_F(ABTestClientTest, ARefusedTestIsBurntAndTheServerHearsAtOnce) {
	Serve({intro});
	IABTest& first = Start();
	first.DisableNewTests();
	first.DisableSpecificTest("later");
	Serve({intro, shop});
	EXPECT_EQ(TextOf(Start(2).GetTests()), "intro:1=(undef) shop:-3=b ");
	EXPECT_EQ(TextOf(DefaultSerializer().Load()), "intro:1=(undef) later:-1=(undef) shop:-3=b ");
	EXPECT_FALSE(Preferences::Current().Has("ABTestLogEventABTestAttributionshop3bc7"));
}

TEST_F(ABTestClientTest, WhoeverHasLeftATestStaysOut) {
	Serve({shop});
	Start().DisableSpecificTest("shop");
	Serve({{"shop", "b", 4, "running", true}, intro});
	VelmoraPlatform::current()->remoteConfig->ForceUpdate();
	WaitFor([] { return DefaultSerializer().Load().size() == 2; });
	EXPECT_EQ(TextOf(DefaultSerializer().Load()), "shop:-4=b intro:1=(undef) ");
}

TEST(StoredTests, KeepTheirByteFormat) {
	EXPECT_EQ(ToBase64(SerializeTests({{"a", "b", 3, "", true}, {"c", "d", 1, "", false}})),
		"AAEAAAD/////AQAAAAAAAAAMAgAAAEdWZWxtb3JhLlBsYXRmb3JtLCBWZXJzaW9uPTAuMC4wLjAsIEN1bHR1cmU9bmV1dHJhbCwgUHVi"
		"bGljS2V5VG9rZW49bnVsbAcBAAAAAAEAAAACAAAABBtWZWxtb3JhLlBsYXRmb3JtLkFCVGVzdFRlc3QCAAAACQMAAAAJBAAAAAUDAAAA"
		"G1ZlbG1vcmEuUGxhdGZvcm0uQUJUZXN0VGVzdAUAAAAEbmFtZQVncm91cAd2ZXJzaW9uBXN0YXRlEWlzU2VneHBFeHBlcmltZW50AQEA"
		"AQAIAQIAAAAGBQAAAAFhBgYAAAABYgMAAAAGBwAAAAABAQQAAAADAAAABggAAAABYwYJAAAAAWQBAAAABgoAAAAAAAs=");
}

TEST_F(ABTestClientTest, DamagedStoredTestsAreDropped) {
	const std::vector<ABTestTest> tests{shop, {std::string(300, 'n'), "é", -2, "", false}};
	const std::string bytes = SerializeTests(tests);
	EXPECT_TRUE(Equals(DeserializeTests(bytes), tests));
	for (std::size_t length = 0; length < bytes.size(); ++length)
		EXPECT_THROW(DeserializeTests(bytes.substr(0, length)), FormatException) << length;

	for (const std::string& stored : {ToBase64(Replace(bytes, "ABTestTest", "OtherClass")), std::string("?!")}) {
		Preferences::Current().SetText("ABTest.KnowTests", stored);
		EXPECT_TRUE(DefaultSerializer().Load().empty());
		EXPECT_FALSE(Preferences::Current().Has("ABTest.KnowTests"));
	}
}

TEST_F(ABTestClientTest, TheHashIgnoresTheOrder) {
	EXPECT_EQ(CalculateTestsHash({}), 371857150);
	EXPECT_EQ(CalculateTestsHash({shop, intro}), TextHash("intro:1=(undef)shop:3=b"));
}
