#pragma once

#include "game/preferences/LocalPersistenceDevice.h"

namespace critters {

// Remembers which once-per-device events have been sent.
class AnalyticsPersistentData {
public:
	static bool firstSessionAfterFtue() { return LocalPersistenceDevice::GetBool("FirstSessionAfterFtue", false); }
	static void SetFirstSessionAfterFtue(bool sent) { LocalPersistenceDevice::SetBool("FirstSessionAfterFtue", sent); }
	static bool defeatedAfterFtue() { return LocalPersistenceDevice::GetBool("DefeatedAfterFtue", false); }
	static void SetDefeatedAfterFtue(bool sent) { LocalPersistenceDevice::SetBool("DefeatedAfterFtue", sent); }

	// A recovered account does not belong to a new player.
	static void SetRecoveredAccount() {
		SetFirstSessionAfterFtue(true);
		SetDefeatedAfterFtue(true);
	}
};

} // namespace critters
