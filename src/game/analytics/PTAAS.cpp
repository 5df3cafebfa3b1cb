#include "game/analytics/PTAAS.h"

#include "game/logging/AppLogger.h"
#include "velmora/platform/playtest/IPlaytest.h"

namespace critters {

void PTAAS::Initialize() {
	disposables.Add(playtest.onStart().Bind(this, [] { AppLogger::BreadCrumb("PTAAS started", "LogStart"); }));
	disposables.Add(playtest.onStop().Bind(this, [] { AppLogger::BreadCrumb("PTAAS stopped", "LogStop"); }));
	disposables.Add(playtest.onAbort().Bind(this, [] { AppLogger::BreadCrumb("PTAAS aborted", "LogAbort"); }));
}

} // namespace critters
