#pragma once

// How much room the content of a rectangle wishes: a label asks for its text, a layout group for its children. The
// rectangle remembers the answers until Rectangle::WishChanged tells it to ask again.
class ILayoutWish {
public:
	virtual float WishWidth() = 0;
	// When it gets this width.
	virtual float WishHeight(float width) = 0;

protected:
	~ILayoutWish() = default;
};
