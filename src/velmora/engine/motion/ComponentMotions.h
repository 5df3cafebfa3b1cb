#pragma once

#include "velmora/engine/motion/Motions.h"

namespace velmora {

class Graphic;
class Group;
class Image;
class SizeHint;
class Rectangle;
class Slider;
class SoundSource;

// Tweens of what components show and play. Their target is the component.

Tween FadeTo(Group& group, float alpha, double seconds);
// Pictures and texts.
Tween FadeTo(Graphic& graphic, float alpha, double seconds);
Tween ColorTo(Graphic& graphic, const Color& color, double seconds);
Tween FillTo(Image& image, float amount, double seconds);
Tween SlideTo(Slider& slider, float value, double seconds);
Tween VolumeTo(SoundSource& source, float volume, double seconds);

Tween MoveAnchoredTo(Rectangle& rectangle, Vector2 position, double seconds);
// Animates x or y only, and leaves the other to other code.
Tween MoveAnchoredTo(Rectangle& rectangle, Axis axis, float position, double seconds);
Tween SizeTo(Rectangle& rectangle, Vector2 size, double seconds);
Tween PivotTo(Rectangle& rectangle, Vector2 pivot, double seconds);
// Animates the minimum size in a layout group.
Tween MinimumTo(SizeHint& element, Vector2 minimum, double seconds);

} // namespace velmora
