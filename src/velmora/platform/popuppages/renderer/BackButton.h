#pragma once

#include "velmora/engine/scene/Component.h"
#include "velmora/engine/ui/Input.h"

namespace velmora::Popups {

// Reports the device's back button while its object is active.
class BackButton : public Component {
public:
	void Initialize(std::function<void()> callback) { onClicked = std::move(callback); }
	void OnUpdate() override {
		if (onClicked && Input::Current().WentDown(Key::Escape)) onClicked();
	}

private:
	std::function<void()> onClicked;
};

} // namespace velmora::Popups
