#pragma once

#include "velmora/engine/scene/Component.h"

namespace velmora {

// Fits its object's width, height or both to the preferred size of its content: a text, or the children of a layout
// group. Inside another layout group, that group decides instead.
class ContentSize : public Component {
public:
	bool width = true;
	bool height = true;

	void List(Members& m) override;
	void OnEnabled() override;
};

} // namespace velmora
