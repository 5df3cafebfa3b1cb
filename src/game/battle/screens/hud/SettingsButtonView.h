#pragma once

#include "velmora/engine/scene/Component.h"

namespace velmora {
class Object;
}

namespace critters {

class UiButton;

// The settings button in the corner of the battle screen.
class SettingsButtonView final : public Component {
public:
	Ref<Object> badge;
	Ref<UiButton> button;

	void SetBadgeActive(bool active);

	void List(Members& m) override;
};

} // namespace critters
