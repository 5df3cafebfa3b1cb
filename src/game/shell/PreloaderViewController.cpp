/*
 * Passes startup progress, the account id and visibility on to the preloader view. Calls check the
 * view first, since Destroy removes its object while this controller can live on.
 */
#include "game/shell/PreloaderViewController.h"

#include "velmora/engine/scene/Object.h"

namespace critters {

void PreloaderViewController::Initialize() {
	if (view) view->SetInitializationProgress(0);
	// Captures the view reference and not this, so the callback does not depend on the
	// controller's lifetime.
	authenticationHandler.OnAuthenticateCallback([view = view](const auto& player) {
		if (view) view->SetPlayerId(player->accountId());
	});
}

void PreloaderViewController::InitializationStepComplete(int step, int totalSteps) {
	// Step 3 of 4 gives 0.75. Without the casts the integer division would give 0 until the last
	// step. totalSteps must not be 0.
	if (view) view->SetInitializationProgress(static_cast<float>(step) / static_cast<float>(totalSteps));
}

void PreloaderViewController::Show() {
	if (view) view->Show();
}

void PreloaderViewController::Hide() {
	if (view) view->Hide();
}

void PreloaderViewController::Destroy() {
	if (view) view->object().Destroy();
}

} // namespace critters
