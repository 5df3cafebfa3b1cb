/*
 * Each update lifts the whole object by a fixed step and takes the frame time off the remaining
 * lifetime.
 */
#pragma once

#include "velmora/engine/Time.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"

namespace critters {

// A text that drifts upwards for a second and then destroys itself.
class StatusText : public Component {
public:
	Ref<Label> statusText;
	float lifetime = 1;

	void SetText(std::string_view text) { statusText->SetText(text); }

	void List(Members& m) override { m("statusText", statusText)("lifetime", lifetime); }
	void OnUpdate() override {
		constexpr Vector3 risePerFrame{0, 0.01f};
		object().transform().SetWorldPosition(object().transform().worldPosition() + risePerFrame);
		// Counts real frame time, so the duration hardly depends on the frame rate; the first
		// update at or below zero ends it.
		lifetime -= static_cast<float>(Clock().frameTime);
		if (lifetime <= 0) object().Destroy();
	}
};

} // namespace critters
