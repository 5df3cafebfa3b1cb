/*
 * Shows the value as its share of the range, on the images and the handle alike: 15 between 10 and
 * 30 fills a quarter.
 */
#include "velmora/engine/ui/Slider.h"

#include <algorithm>

namespace velmora {

void Slider::SetLimits(float minimum, float maximum) {
	minimum_ = minimum;
	maximum_ = std::max(minimum, maximum);
	// The old value may lie outside the new limits, so it is clamped and shown anew.
	SetValue(value_);
}

void Slider::SetValue(float value) {
	value_ = std::clamp(value, minimum_, maximum_);
	const float room = maximum_ - minimum_;
	// Equal limits would divide by zero.
	const float share = room > 0 ? (value_ - minimum_) / room : 0;
	for (const auto& image : {fill, gloss}) {
		if (image) image->SetFillAmount(share);
	}
	if (handle) handle->SetAnchors({share, handle->anchorMin().y});
}

void Slider::OnCreated() { SetLimits(minimum_, maximum_); }

void Slider::List(Members& m) {
	m("minimum", minimum_)("maximum", maximum_)("value", value_);
	m.Optional("fill", fill).Optional("gloss", gloss).Optional("handle", handle);
}

} // namespace velmora
