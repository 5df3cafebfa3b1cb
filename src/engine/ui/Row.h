#pragma once

#include "engine/ui/LineLayout.h"

// Places children side by side, from the left.
class Row : public LineLayout {
public:
	float PreferredWidth() override;
	float PreferredHeight(float width) override;
	float MinWidth() override;
	float MinHeight(float width) override;
	void Arrange(Vector2 size) override;

private:
	Measurements Widths() const;
	// Of the highest child, once they have shared this width. The question is what each one wishes or needs.
	float Highest(float width, float (Rectangle::*height)(float)) const;
};
