#include "game/ui/popups/stack/GameplayRenderingController.h"

#include "base/records/Members.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "game/features/IUIStateReader.h"

namespace critters {

void GameplayRenderingController::List(Members& m) { m("cameraComponent", cameraComponent); }

void GameplayRenderingController::Injected(IUIStateReader& uiState) {
	disposables.Add(uiState.gameplayRenderingDisabledCount().Bind([camera = cameraComponent](std::int32_t count) {
		if (camera) camera->SetEnabled(count < 1);
	}));
}

} // namespace critters
