#pragma once

#include "game/preferences/LocalPersistenceDevice.h"

// Which events that count once for each device were sent from this one.
class AnalyticsPersistentData {
public:
	static bool firstSessionAfterFtue() { return LocalPersistenceDevice::GetBool("FirstSessionAfterFtue", false); }
	static void SetFirstSessionAfterFtue(bool sent) { LocalPersistenceDevice::SetBool("FirstSessionAfterFtue", sent); }
	static bool defeatedAfterFtue() { return LocalPersistenceDevice::GetBool("DefeatedAfterFtue", false); }
	static void SetDefeatedAfterFtue(bool sent) { LocalPersistenceDevice::SetBool("DefeatedAfterFtue", sent); }

	// A returning player is no new one.
	static void SetRecoveredAccount() {
		SetFirstSessionAfterFtue(true);
		SetDefeatedAfterFtue(true);
	}
};
