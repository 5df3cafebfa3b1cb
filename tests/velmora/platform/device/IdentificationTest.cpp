#include "kit/RecordingLog.h"
#include "kit/Replaced.h"
#include "kit/TestFolder.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/phone/desktop/DesktopInstallIdentity.h"
#include "velmora/platform/PlatformFakes.h"
#include "velmora/platform/account/PlayerAccount.h"
#include "velmora/platform/core/identity/PlatformPlayer.h"
#include "velmora/platform/core/threading/PlatformThreading.h"
#include "velmora/platform/device/IdentificationAlternateInstrumentation.h"
#include "velmora/platform/device/PlatformIdentification.h"
#include "velmora/platform/device/PlatformIdentificationAlternate.h"
#include "velmora/platform/device/TrackingTransparencyService.h"

#include <gtest/gtest.h>

namespace {

struct SetDate : IDateGenerator {
	std::int64_t seconds = 1'700'000'000;
	DateTime now() const override { return DateTime::FromUnixSeconds(seconds); }
};

class IdentificationTest : public testing::Test {
protected:
	TestFolder folder;
	RecordingLog log;
	Engine engine;
	std::shared_ptr<DesktopInstallIdentity> identity = std::make_shared<DesktopInstallIdentity>();
	Replaced<IInstallIdentity> replaced{identity};
	std::shared_ptr<SetDate> date = std::make_shared<SetDate>();
	const std::string file = Files::Join(folder.path(), "identification.json");

	std::shared_ptr<PlatformIdentification> Start(
		PlatformEnvironment environment = PlatformEnvironment::Production, std::string legacyAppId = {}) {
		const auto player = std::make_shared<PlatformPlayer>(std::nullopt, folder.path(), true);
		const auto tracking = Make<TrackingTransparencyService>(Make<PlatformThreading>());
		return Make<PlatformIdentification>("tarnivo", environment, player, tracking,
			PlatformIdentificationOptions("identification.json", folder.path()), nullptr, date, nullptr,
			std::move(legacyAppId));
	}
	static PlayerAccount AccountOf(const std::string& id) {
		return FromJson<PlayerAccount>(R"({"id":")" + id + R"(","securityToken":"secret"})");
	}
};

} // namespace

TEST_F(IdentificationTest, KeepsTheDeviceIdAndCountsSessions) {
	const auto first = Start();
	EXPECT_TRUE(IsValidUUID(first->deviceId()));
	EXPECT_FALSE(first->isReinstall());
	EXPECT_TRUE(first->isFirstSession());
	EXPECT_EQ(first->currentSessionStartDate(), first->firstInstall().gameInstallDate());
	EXPECT_EQ(first->previousSessionStartDate(), first->currentSessionStartDate());
	EXPECT_EQ(first->tenantId(), "tarnivo:production");

	date->seconds += 3600;
	const auto second = Start(PlatformEnvironment::Internal);
	EXPECT_EQ(second->deviceId(), first->deviceId());
	EXPECT_EQ(second->sessionCount(), 2);
	EXPECT_EQ(second->previousSessionStartDate(), first->currentSessionStartDate());
	EXPECT_EQ(second->tenantId(), "tarnivo:staging");
	date->seconds += 60;
	EXPECT_EQ(second->sessionDuration(), TimeSpan(0, 1, 0));
}

TEST_F(IdentificationTest, FollowsTheAccountAndStoresNoToken) {
	const std::string id = "11111111-2222-3333-4444-555555555555";
	const auto first = Start();
	int updates = 0;
	first->playerUpdated().Bind([&] { ++updates; });
	first->UpdatePlayer(AccountOf(id));
	EXPECT_EQ(updates, 1);
	EXPECT_EQ(first->firstInstall().player, first->player());
	EXPECT_FALSE(Files::ReadAllText(file).contains("secret"));

	// The installs keep the player of the run that made them, as one object.
	const auto second = Start();
	second->UpdatePlayer(AccountOf("99999999-2222-3333-4444-555555555555"));
	EXPECT_EQ(second->firstInstall().player->accountId(), id);
	EXPECT_EQ(second->firstInstall().player, second->currentInstall().player);
	EXPECT_EQ(second->firstInstall(), second->currentInstall());
	EXPECT_EQ(Start()->player()->authenticationToken(), "secret");
}

TEST_F(IdentificationTest, AnInstallTakesOverOnlyWhatItLacks) {
	const InstallInfo known = Start()->firstInstall();
	InstallInfo install;
	install.UpdateNullValues(known);
	EXPECT_EQ(install, known);
	EXPECT_EQ(KeyHash(install), KeyHash(known));

	install.gameVersion = "0.1";
	install.UpdateNullValues(known);
	EXPECT_TRUE(install.ToText().contains(", GameVersion=0.1, ")) << install.ToText();
	EXPECT_NE(KeyHash(install), KeyHash(known));
}

TEST_F(IdentificationTest, TakesOverTheInstallsOfOlderVersions) {
	identity->legacyFirstInstallId = "old-first";
	identity->legacyFirstInstallTime = 1'500'000'000;
	const auto first = Start();
	EXPECT_EQ(first->deviceId(), "old-first");
	EXPECT_EQ(first->firstInstall().gameInstallDate(), DateTime::FromUnixSeconds(1'500'000'000));
	EXPECT_TRUE(first->isReinstall());

	identity->legacyInstallId = "old-current";
	EXPECT_TRUE(IsValidUUID(Start()->currentInstall().gameInstallId));
	const auto third = Start(PlatformEnvironment::Production, "legacy-app");
	EXPECT_EQ(third->currentInstall().gameInstallId, "old-current");
	EXPECT_EQ(third->currentInstall().gameInstallDate(), DateTime::FromUnixSeconds(date->seconds));
}

TEST_F(IdentificationTest, StartsAnewFromAFileThatCannotServe) {
	const std::string id = Start()->deviceId();
	const std::string whole = Files::ReadAllText(file);
	for (const std::string& text : {std::string(" \n"), std::string("null"), whole.substr(0, whole.size() / 2),
			 Replace(whole, "\"ref\":1", "\"ref\":7")}) {
		Files::WriteAllText(file, text);
		const auto identification = Start();
		EXPECT_TRUE(IsValidUUID(identification->deviceId())) << text;
		EXPECT_NE(identification->deviceId(), id) << text;
		EXPECT_EQ(identification->sessionCount(), 1) << text;
		EXPECT_EQ(Start()->deviceId(), identification->deviceId()) << text;
	}
	EXPECT_EQ(log.Count(LogKind::Error, "[Identification] Failed to load stored data."), 3);

	// What a file lacks keeps its beginning.
	Files::WriteAllText(file, R"({"sessionCount":41,"firstInstall":{"gameInstallId":"kept"}})");
	const auto sparse = Start();
	EXPECT_EQ(sparse->sessionCount(), 42);
	EXPECT_EQ(sparse->deviceId(), "kept");
	EXPECT_EQ(sparse->player()->accountId(), Start()->player()->accountId());
}

TEST_F(IdentificationTest, PlaysOnWhenTheDiskRefuses) {
	Files::CreateFolder(file);
	const auto identification = Start();
	EXPECT_TRUE(IsValidUUID(identification->deviceId()));
	EXPECT_TRUE(log.Has(LogKind::Warning, "[Identification] Identification will run in memory-only mode."));
}

TEST_F(IdentificationTest, IsComparedFieldByField) {
	FakeTelemetry telemetry;
	IdentificationAlternateInstrumentation instrumentation(telemetry);
	const auto& mismatches = telemetry.At("identification.refactor_migration_mismatching_field")->samples;
	const auto& comparisons = telemetry.At("identification.refactor_migration_comparison")->samples;
	const auto original = Start();
	instrumentation.SetOriginal(original);
	instrumentation.SetAlternate(original);
	instrumentation.CheckFieldMismatch();
	EXPECT_TRUE(mismatches.empty());
	EXPECT_EQ(comparisons.back().tags.At("is_matching"), "true");

	instrumentation.SetAlternate(std::make_shared<PlatformIdentificationAlternate>());
	instrumentation.CheckFieldMismatch();
	EXPECT_EQ(comparisons.back().tags.At("is_matching"), "false");
	// Nothing was installed twice.
	EXPECT_EQ(mismatches.size(), 16u);
	EXPECT_EQ(mismatches.front().tags.At("field"), "Player");
}
