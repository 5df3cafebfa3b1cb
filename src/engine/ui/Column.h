#pragma once

#include "engine/ui/LineLayout.h"

// Places children below each other, from the top.
class Column : public LineLayout {
public:
	float WishWidth() override;
	float WishHeight(float width) override;
	float NeededWidth() override;
	float NeededHeight(float width) override;
	void Arrange(Vector2 size) override;

private:
	float Broadest(float (Rectangle::*width)()) const;
	float WidthOf(Rectangle& child, float room) const;
	Wishes Heights(float room) const;
};
