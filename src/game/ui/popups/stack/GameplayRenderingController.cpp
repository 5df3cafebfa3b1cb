/*
 * Switches a camera off while the UI state counts at least one reason to disable gameplay
 * rendering.
 */
#include "game/ui/popups/stack/GameplayRenderingController.h"

#include "game/features/IUIStateReader.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

void GameplayRenderingController::List(Members& m) { m("cameraComponent", cameraComponent); }

void GameplayRenderingController::Injected(IUIStateReader& uiState) {
	disposables.Add(uiState.gameplayRenderingDisabledCount().Bind([camera = cameraComponent](std::int32_t count) {
		// When the count drops from 2 to 1 the camera stays off; it returns at 0.
		if (camera) camera->SetEnabled(count < 1);
	}));
}

} // namespace critters
