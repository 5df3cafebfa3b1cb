#pragma once

// How much room the content of a rectangle wishes: a label asks for its text, a layout group for its children. The
// rectangle remembers the answers until Rectangle::InvalidateMeasure tells it to ask again.
class IMeasurable {
public:
	virtual float PreferredWidth() = 0;
	// When it gets this width.
	virtual float PreferredHeight(float width) = 0;

protected:
	~IMeasurable() = default;
};
