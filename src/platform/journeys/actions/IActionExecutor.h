#pragma once

#include "base/Owned.h"
#include "platform/journeys/records/PlayerJourneys.h"

namespace Velmora::PlayerJourney {

// Carries out the actions of one type, which reach it with a payload. It reports problems to the log and to analytics
// and never throws. The server sends an action until it is confirmed, so the same one may come again.
class IActionExecutor : public IDisposable {
public:
	virtual void Execute(const PlayerJourneyAction& action) = 0;
};

} // namespace Velmora::PlayerJourney
