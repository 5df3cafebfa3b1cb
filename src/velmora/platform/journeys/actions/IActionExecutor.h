#pragma once

#include "velmora/base/Owned.h"
#include "velmora/platform/journeys/records/PlayerJourneys.h"

namespace velmora::PlayerJourney {

// Executes the actions of one type. Problems are logged and reported to analytics, never thrown. The server repeats an
// action until it is confirmed, so executors must handle duplicates (idempotency).
class IActionExecutor : public IDisposable {
public:
	// Returns false when the action was carried out before, so that it only had to be confirmed again.
	virtual bool Execute(const PlayerJourneyAction& action) = 0;
};

} // namespace velmora::PlayerJourney
