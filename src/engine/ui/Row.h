#pragma once

#include "engine/ui/LineLayout.h"

// Places children side by side, from the left.
class Row : public LineLayout {
public:
	float WishWidth() override;
	float WishHeight(float width) override;
	float NeededWidth() override;
	float NeededHeight(float width) override;
	void Arrange(Vector2 size) override;

private:
	Wishes Widths() const;
};
