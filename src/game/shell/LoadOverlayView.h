#pragma once

#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/picture/Group.h"

namespace critters {

// The loading overlay. It blocks all touches while its object is active, but appears only after a short delay, so that
// quick operations do not flicker.
class LoadOverlayView : public Component {
public:
	Ref<Group> veil;
	Ref<Object> spinner;

	void List(Members& m) override;
	void OnEnabled() override;
	void OnDisabled() override;

private:
	Tween fade;
	Tween spin;
};

} // namespace critters
