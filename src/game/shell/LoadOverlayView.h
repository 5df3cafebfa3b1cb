#pragma once

#include "engine/motion/Tween.h"
#include "engine/picture/Group.h"

// Takes every touch while its object is active. It only becomes visible when the wait is long enough to be noticed.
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
