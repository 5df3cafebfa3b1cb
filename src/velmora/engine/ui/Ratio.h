#pragma once

#include "velmora/engine/math/Geometry.h"
#include "velmora/engine/scene/Component.h"

namespace velmora {

// Keeps an object's aspect ratio: the height follows the width, or the other way round.
class Ratio : public Component {
public:
	float ratio() const { return ratio_; }
	void SetRatio(float ratio);
	bool widthFollows = false;

	Vector2 Keep(Vector2 size) const;

	void List(Members& m) override;
	void OnEnabled() override;

private:
	float ratio_ = 1;
};

} // namespace velmora
