#pragma once

#include "engine/scene/Component.h"

// Gives its object the width or height, or both, that its content wishes: a text, or the children of a layout group.
// Inside another layout group that one decides.
class ContentSize : public Component {
public:
	bool width = true;
	bool height = true;

	void List(Members& m) override;
	void OnEnabled() override;
};
