#pragma once

#include "velmora/engine/ui/LineLayout.h"

namespace velmora {

// A vertical layout group: stacks its children from the top.
class Column : public LineLayout {
public:
	float PreferredWidth() override;
	float PreferredHeight(float width) override;
	float MinWidth() override;
	float MinHeight(float width) override;
	void Arrange(Vector2 size) override;

private:
	float Broadest(float (Rectangle::*width)()) const;
	float WidthOf(Rectangle& child, float room) const;
	Measurements Heights(float room) const;
};

} // namespace velmora
