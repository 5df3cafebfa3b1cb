#pragma once

#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Rectangle.h"

namespace velmora::Sampler {

// Creates a child object with this graphic. `corner` is its distance from the parent's upper left corner, with y
// pointing down.
template<class T>
T& AddOverlayElement(Object& parent, Vector2 corner, Vector2 size) {
	Object& object = Object::Make("Overlay", &parent);
	Rectangle& rectangle = object.Add<Rectangle>();
	rectangle.SetAnchors({0, 1});
	rectangle.SetPivot({0, 1});
	rectangle.SetAnchoredPosition({corner.x, -corner.y});
	rectangle.SetSize(size);
	return object.Add<T>();
}

inline Label& AddOverlayLabel(Object& parent, Vector2 corner, Vector2 size) {
	Label& label = AddOverlayElement<Label>(parent, corner, size);
	label.SetSize(16);
	label.SetPlacement(TextPlacement::Left);
	label.SetHasTags(false);
	label.SetWraps(false);
	return label;
}

} // namespace velmora::Sampler
