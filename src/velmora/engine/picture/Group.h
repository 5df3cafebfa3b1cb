#pragma once

#include "velmora/engine/picture/Visual.h"

namespace velmora {

// Sets the opacity and the touch handling of its object and all descendants. Alphas of nested groups multiply. At alpha
// 0 nothing is drawn, but hit tests still succeed.
class Group : public Visual {
public:
	float alpha() const { return alpha_; }
	// Clamped to [0, 1], because easings overshoot.
	void SetAlpha(float alpha);

	// Off: touches go through to what lies behind.
	bool blocksTouches() const { return blocksTouches_; }
	void SetBlocksTouches(bool blocks) { blocksTouches_ = blocks; }
	// Off: touches are still caught, but no button calls its listeners.
	bool interactable() const { return interactable_; }
	void SetInteractable(bool interactable) { interactable_ = interactable; }

	void List(Members& m) override;
	void Surround(Painter& painter) override;

private:
	float alpha_ = 1;
	bool blocksTouches_ = true;
	bool interactable_ = true;
};

} // namespace velmora
