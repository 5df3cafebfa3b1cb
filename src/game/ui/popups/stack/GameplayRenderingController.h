#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/engine/picture/Camera.h"

namespace critters {

class IUIStateReader;

// Disables the battle's camera while a popup covers the whole screen, to save drawing time.
class GameplayRenderingController : public Component {
public:
	Ref<Camera> cameraComponent;

	void Injected(IUIStateReader& uiState);
	void List(Members& m) override;
	void OnDestroyed() override { disposables.Dispose(); }

private:
	Disposables disposables;
};

} // namespace critters
