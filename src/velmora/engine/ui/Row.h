#pragma once

#include "velmora/engine/ui/LineLayout.h"

namespace velmora {

// A horizontal layout group: places its children side by side, from the left.
class Row : public LineLayout {
public:
	float PreferredWidth() override;
	float PreferredHeight(float width) override;
	float MinWidth() override;
	float MinHeight(float width) override;
	void Arrange(Vector2 size) override;

private:
	Measurements Widths() const;
	// The greatest preferred or minimum height among the children, once they have shared this width.
	float Highest(float width, float (Rectangle::*height)(float)) const;
};

} // namespace velmora
