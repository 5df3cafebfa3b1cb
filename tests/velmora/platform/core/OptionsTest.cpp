/*
 * Checks the small value types that configure the platform: how build flags choose an environment,
 * which rates and domains are accepted, and which numbers and texts stand for services, providers
 * and device records. The tests compare against literals, so a changed number, name or log line
 * fails here. Only the deep link test swaps shared settings, and it does so just while the
 * configuration is read.
 */
#include "kit/RecordingLog.h"
#include "kit/Replaced.h"
#include "velmora/platform/account/AccountErrors.h"
#include "velmora/platform/account/ProviderType.h"
#include "velmora/platform/core/PlatformService.h"
#include "velmora/platform/core/PlatformSettings.h"
#include "velmora/platform/core/options/TelemetryOptions.h"
#include "velmora/platform/core/options/VelmoraPlatformOptions.h"
#include "velmora/platform/deeplinks/DeepLinkConfig.h"
#include "velmora/platform/device/SystemInfo.h"
#include "velmora/platform/device/VelmoraApp.h"
#include "velmora/platform/notifications/NotificationCenterOptions.h"

#include <gtest/gtest.h>

TEST(PlatformOptionsTest, TheKindOfBuildDecidesTheEnvironment) {
	EXPECT_EQ(VelmoraPlatformOptions().environment, PlatformEnvironment::Production);
	EXPECT_EQ(VelmoraPlatformOptions("game", PlatformEnvironment::Alpha).environment, PlatformEnvironment::Alpha);
	// Several flags can be set at once, and the cases show which one wins: development beats
	// staging, and staging beats alpha. The last case sets no environment flag and only says that
	// the build is not retail, which gives Staging.
	const struct {
		PlatformEnvironmentEvaluator build;
		PlatformEnvironment environment;
	} cases[] = {{{.isDevelopment = true, .isStaging = true}, PlatformEnvironment::Development},
		{{.isStaging = true, .isAlpha = true}, PlatformEnvironment::Staging},
		{{.isAlpha = true}, PlatformEnvironment::Alpha}, {{.isRetailBuild = false}, PlatformEnvironment::Staging}};
	for (const auto& each : cases) EXPECT_EQ(each.build.DetermineEnvironment(), each.environment);
}

TEST(PlatformOptionsTest, ASamplingRateThatIsNoneMeansNever) {
	TelemetryOptions options;
	// A rate outside 0 to 1 is not clamped to the nearer bound: 1.5 is kept as 0.0, not as 1.0.
	// NaN compares false with both bounds, so it needs a range check that rejects it as well.
	for (const auto& [set, kept] : {std::pair(1.0, 1.0), {0.25, 0.25}, {1.5, 0.0}, {-0.1, 0.0}, {std::nan(""), 0.0}}) {
		options.SetSamplingRate(set);
		EXPECT_EQ(options.samplingRate(), kept) << set;
	}
}

TEST(PlatformOptionsTest, WithoutAnalyticsNotificationsReportOnlyThePermission) {
	const NotificationCenterAnalyticsOptions options = NotificationCenterOptions(false, {}).analyticsOptions;
	EXPECT_TRUE(options.permissionStatus);
	EXPECT_FALSE(options.channelsStatus || options.notificationScheduled || options.notificationCanceled ||
		options.notificationOpened || options.notificationDelivered);
}

TEST(PlatformServiceTest, NumbersAndNamesAreKnownToOthers) {
	EXPECT_EQ(static_cast<int>(PlatformService::PopupOffers), 24);
	EXPECT_EQ(static_cast<int>(PlatformService::Wallet), 31);
	EXPECT_EQ(PlatformServices::LogPrefix(PlatformService::DeepLink), "[DeepLink]");
	// 25 lies between the two numbers above but names no service, so its conversion throws instead
	// of returning some text.
	EXPECT_THROW(PlatformServices::ToCanonicalString(PlatformService(25)), ArgumentException);
}

TEST(ProviderTypesTest, KnowsTheNamesOfTheService) {
	for (const ProviderType type : ProviderTypes::All()) {
		EXPECT_EQ(ProviderTypes::From(ProviderTypes::ToCanonicalString(type)), type) << NameOf(type);
		EXPECT_EQ(ProviderTypes::From(NameOf(type)), type) << NameOf(type);
	}
	EXPECT_EQ(ProviderTypes::ToCanonicalString(ProviderType::DeviceId), "deviceid");
	// From ignores case and also accepts a type's number written as text, while an unknown name
	// gives nullopt rather than an exception.
	EXPECT_EQ(ProviderTypes::From("aPPleID"), ProviderType::SignInWithApple);
	EXPECT_EQ(ProviderTypes::From("2"), ProviderType::Facebook);
	EXPECT_EQ(ProviderTypes::From("nobody"), std::nullopt);
	EXPECT_EQ(AccountErrorTypes::ToStatusCode(AccountAssociationErrorType(3)), -1);
}

TEST(DeepLinkConfigTest, NeedsADomain) {
	RecordingLog log;
	// The replacement is a local, so it stays in place until FromSettings has built its result.
	const auto with = [](const char* settings) {
		const Replaced<PlatformSettings> replaced(std::make_shared<PlatformSettings>(JsonValue::Parse(settings)));
		return DeepLinkConfig::FromSettings();
	};
	EXPECT_FALSE(with("{}").IsConfigValid());
	EXPECT_FALSE(with(R"({"DeepLinkConfig":{"domains":[""]}})").IsConfigValid());
	// The log gathers both calls above: a missing domain list and a list with only an empty entry
	// report one error each.
	EXPECT_EQ(log.Count(LogKind::Error, "[DeepLink] Deeplink Universal Domain is empty"), 2);
	EXPECT_EQ(with(R"({"DeepLinkConfig":{"domains":["","links.example"]}})").defaultDomain(), "links.example");
}

TEST(DeviceRecordsTest, PrintWhatTheyKnow) {
	const SystemInfo system{
		PlatformType::Android, "34", 4096, "GPU", SystemAndroidInfo{34, "Brand", "Device", "id", true}, {}};
	EXPECT_EQ(system.ToText(),
		"SystemInfo: Platform=Android, Version=34, TotalMemorySize=4096MB, GPUName=GPU, Android={ SystemAndroidInfo: "
		"APILevel=34, Brand=Brand, Device=Device, AndroidId=id, isGooglePlayServicesAvailable=True }, iOS={  }");
	const VelmoraApp app{"b", "p", "id", std::make_shared<Array<std::string>>(Array<std::string>{"s", "t"}), {}};
	EXPECT_EQ(app.ToText(), "BundleId=b, PackageName=p, ProjectId=id, Platform=iOS, Url schemes=s,t");
}
