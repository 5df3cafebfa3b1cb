#pragma once

#include "base/events/Disposables.h"
#include "engine/picture/Camera.h"

class IUIStateReader;

// Switches the battle's camera off while a popup covers the whole screen.
class GameplayRenderingController : public Component {
public:
	Ref<Camera> cameraComponent;

	void Injected(IUIStateReader& uiState);
	void List(Members& m) override;
	void OnDestroyed() override { disposables.Dispose(); }

private:
	Disposables disposables;
};
