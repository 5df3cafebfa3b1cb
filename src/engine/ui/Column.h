/*
 * Lays children out along a vertical line. Heights depend on the width a child gets, so the height
 * questions carry a width or room.
 */
#pragma once

#include "engine/ui/LineLayout.h"

// Places children below each other, from the top.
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
