#pragma once

#include "velmora/engine/math/Geometry.h"
#include "velmora/engine/scene/Component.h"

namespace velmora {

// Overrides its object's minimum and preferred size in a layout group. -1 leaves an axis to the content.
class SizeHint : public Component {
public:
	Vector2 minimum() const { return minimum_; }
	Vector2 preferred() const { return preferred_; }
	void SetMinimum(Vector2 size);
	void SetPreferred(Vector2 size);

	void List(Members& m) override;
	void OnEnabled() override;
	void OnDisabled() override;

private:
	Vector2 minimum_{-1, -1};
	Vector2 preferred_{-1, -1};
};

} // namespace velmora
