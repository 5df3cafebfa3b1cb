#pragma once

#include "velmora/base/Owned.h"
#include "velmora/platform/journeys/records/PlayerJourneys.h"

namespace velmora::PlayerJourney {

// Executes the actions of one type. Problems are logged and reported to analytics, never thrown. The server repeats an
// action until it is confirmed, so executors must handle duplicates (idempotency).
class IActionExecutor : public IDisposable {
public:
	// Returns whether to tell the host of the action: false for a promotion that was seen, and is only confirmed again.
	virtual bool Execute(const PlayerJourneyAction& action) = 0;
};

} // namespace velmora::PlayerJourney
