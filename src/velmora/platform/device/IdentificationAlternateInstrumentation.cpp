/*
 * Compares two identification implementations field by field and reports the outcome through two
 * counters. A check adds one to the field counter for each difference, tagged with the field's
 * name, and then one to the comparison counter, tagged with the overall result. Both
 * implementations must be set before CheckFieldMismatch runs, because it dereferences them
 * directly.
 */
#include "velmora/platform/device/IdentificationAlternateInstrumentation.h"

#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/device/InstallInfo.h"
#include "velmora/platform/telemetry/IPlatformTelemetry.h"

namespace velmora {

IdentificationAlternateInstrumentation::IdentificationAlternateInstrumentation(IPlatformTelemetry& telemetry)
	: comparisonCounter(telemetry.metrics().CreateCounter("identification.refactor_migration_comparison")),
	  mismatchingFieldCounter(
		  telemetry.metrics().CreateCounter("identification.refactor_migration_mismatching_field")) {}

void IdentificationAlternateInstrumentation::CheckFieldMismatch() const {
	const IPlatformIdentification& left = *original;
	const IPlatformIdentification& right = *alternate;
	const auto leftPlayer = left.player();
	const auto rightPlayer = right.player();
	// Two players are compared by content. If either is null, the pointers are compared instead,
	// so two nulls match and a single null does not.
	const bool hasSamePlayer = leftPlayer && rightPlayer ? IsEqualTo(*leftPlayer, *rightPlayer)
														 : leftPlayer == rightPlayer;

	// Every comparison is made before any is counted, so one mismatch does not hide later ones.
	const struct {
		const char* name;
		bool isSame;
	} fields[] = {
		{"Player", hasSamePlayer},
		{"DeviceId", left.deviceId() == right.deviceId()},
		{"AdId", left.adId() == right.adId()},
		{"BundleId", left.bundleId() == right.bundleId()},
		{"ProjectId", left.projectId() == right.projectId()},
		{"TenantId", left.tenantId() == right.tenantId()},
		{"Environment", left.environment() == right.environment()},
		{"PlatformVersion", left.platformVersion() == right.platformVersion()},
		{"GameVersion", left.gameVersion() == right.gameVersion()},
		{"GameBuildNumber", left.gameBuildNumber() == right.gameBuildNumber()},
		{"CurrentInstall", left.currentInstall() == right.currentInstall()},
		{"FirstInstall", left.firstInstall() == right.firstInstall()},
		{"IsReinstall", left.isReinstall() == right.isReinstall()},
		{"IsFirstSession", left.isFirstSession() == right.isFirstSession()},
		{"SessionCount", left.sessionCount() == right.sessionCount()},
		{"CurrentSessionStartDate", left.currentSessionStartDate() == right.currentSessionStartDate()},
		{"PreviousSessionStartDate", left.previousSessionStartDate() == right.previousSessionStartDate()},
	};
	bool isMatching = true;
	for (const auto& field : fields) {
		if (field.isSame) continue;
		isMatching = false;
		mismatchingFieldCounter->Add(1, {{"field", field.name}});
	}
	// Counted once per check: if DeviceId and AdId differ, the field counter grows by two, but
	// this one grows by one, with "false".
	comparisonCounter->Add(1, {{"is_matching", isMatching ? "true" : "false"}});
}

} // namespace velmora
