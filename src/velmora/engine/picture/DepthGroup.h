#pragma once

#include "velmora/engine/picture/Visual.h"

namespace velmora {

// A sorting group: its object's descendants are depth-sorted as one, at the object's position, so the layers of a
// fighter sort by its feet. A positive nearness brings it in front of others at the same position.
class DepthGroup : public Visual {
public:
	float nearness() const { return nearness_; }

	void List(Members& m) override;
	void Surround(Painter& painter) override;

private:
	float nearness_ = 0;
};

} // namespace velmora
