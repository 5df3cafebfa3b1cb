#pragma once

#include "engine/picture/Visual.h"

// Holds for its object and everything below: how visible it is, and how it treats touches. Alphas of nested groups
// multiply. At alpha 0 nothing is drawn, yet touches are still taken.
class Group : public Visual {
public:
	float alpha() const { return alpha_; }
	// Between 0 and 1, whatever is given: easings overshoot.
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
