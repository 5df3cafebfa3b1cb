#pragma once

#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/ui/Rectangle.h"

namespace velmora {

// A progress bar: shows a value by how far an image is filled. It takes no input.
class Slider : public Component {
public:
	float minimum() const { return minimum_; }
	float maximum() const { return maximum_; }
	float value() const { return value_; }
	// The value is kept between the limits.
	void SetLimits(float minimum, float maximum);
	void SetValue(float value);

	Ref<Image> fill;
	Ref<Image> gloss; // on the filled part, if there is any
	Ref<Rectangle> handle; // goes along with the value, if there is one

	void OnCreated() override;
	void List(Members& m) override;

private:
	float minimum_ = 0;
	float maximum_ = 1;
	float value_ = 0;
};

} // namespace velmora
