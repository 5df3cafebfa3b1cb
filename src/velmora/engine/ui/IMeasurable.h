#pragma once

namespace velmora {

// Content that has a preferred size: a label measures its text, a layout group its children. The rectangle caches the
// results until Rectangle::InvalidateMeasure is called.
class IMeasurable {
public:
	virtual float PreferredWidth() = 0;
	// When it gets this width.
	virtual float PreferredHeight(float width) = 0;

protected:
	~IMeasurable() = default;
};

} // namespace velmora
