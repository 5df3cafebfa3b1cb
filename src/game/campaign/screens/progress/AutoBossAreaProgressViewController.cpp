/*
 * Shows the bar, waits for its animation and, only when the progress is full, keeps it for another
 * 1.2 seconds before hiding it.
 */
#include "game/campaign/screens/progress/AutoBossAreaProgressViewController.h"

#include "game/campaign/StageProgress.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {
constexpr double LingerTime = 1.2;
}

Task<> AutoBossAreaProgressViewController::Advance(std::int32_t progress) {
	view->Show();
	co_await view->SetProgress(progress, currentStage, disposeToken());
	if (progress != StageProgress::Full) co_return;
	co_await Delay(LingerTime, disposeToken());
	view->Hide();
}

} // namespace critters
