/*
 * Builds tweens for component properties by pairing a getter that reads the present value with a
 * setter that writes each intermediate one, and handing both to TweenValue with the end value and
 * the duration. Most go through one template that takes the accessors as member pointers; the
 * volume and the movement along one axis bring their own lambdas. The lambdas hold the component
 * by reference, so it has to outlive the last call the tween makes to them.
 */
#include "velmora/engine/motion/ComponentMotions.h"

#include "velmora/engine/picture/Group.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/sound/SoundSource.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/engine/ui/SizeHint.h"
#include "velmora/engine/ui/Slider.h"

namespace velmora {

namespace {

// T comes from the end value alone. Got and Given are deduced separately, so a getter may return a
// reference and a setter may take a value or a reference without a cast.
template<class Component, class Got, class Given, class T>
Tween Change(
	Component& component, Got (Component::*get)() const, void (Component::*set)(Given), T end, double seconds) {
	// The accessors are captured by value because they are parameters of this function and gone
	// once it returns.
	return TweenValue<T>(
		&component, [&component, get]() -> T { return (component.*get)(); },
		[&component, set](const T& value) { (component.*set)(value); }, end, seconds);
}

}  // namespace

Tween FadeTo(Group& group, float alpha, double seconds) {
	return Change(group, &Group::alpha, &Group::SetAlpha, alpha, seconds);
}

Tween FadeTo(Graphic& graphic, float alpha, double seconds) {
	return Change(graphic, &Graphic::alpha, &Graphic::SetAlpha, alpha, seconds);
}

Tween ColorTo(Graphic& graphic, const Color& color, double seconds) {
	return Change(graphic, &Graphic::tint, &Graphic::SetTint, color, seconds);
}

Tween FillTo(Image& image, float amount, double seconds) {
	return Change(image, &Image::fillAmount, &Image::SetFillAmount, amount, seconds);
}

Tween SlideTo(Slider& slider, float value, double seconds) {
	return Change(slider, &Slider::value, &Slider::SetValue, value, seconds);
}

Tween VolumeTo(SoundSource& source, float volume, double seconds) {
	// The volume is a plain member without accessors, so Change, which wants member functions,
	// doesn't fit.
	return TweenValue<float>(
		&source, [&source] { return source.volume; }, [&source](const float& value) { source.volume = value; }, volume,
		seconds);
}

Tween MoveAnchoredTo(Rectangle& rectangle, Vector2 position, double seconds) {
	return Change(rectangle, &Rectangle::anchoredPosition, &Rectangle::SetAnchoredPosition, position, seconds);
}

Tween MoveAnchoredTo(Rectangle& rectangle, Axis axis, float position, double seconds) {
	const auto value = axis == Axis::X ? &Vector2::x : &Vector2::y;
	const auto write = [&rectangle, value](float wanted) {
		// The position is read anew at every write, so a y that other code sets to 30 while x is
		// animated is still 30 after the next step.
		Vector2 present = rectangle.anchoredPosition();
		present.*value = wanted;
		rectangle.SetAnchoredPosition(present);
	};
	return TweenValue<float>(
		&rectangle, [&rectangle, value] { return rectangle.anchoredPosition().*value; }, write, position, seconds);
}

Tween SizeTo(Rectangle& rectangle, Vector2 size, double seconds) {
	return Change(rectangle, &Rectangle::size, &Rectangle::SetSize, size, seconds);
}

Tween PivotTo(Rectangle& rectangle, Vector2 pivot, double seconds) {
	return Change(rectangle, &Rectangle::pivot, &Rectangle::SetPivot, pivot, seconds);
}

Tween MinimumTo(SizeHint& element, Vector2 minimum, double seconds) {
	return Change(element, &SizeHint::minimum, &SizeHint::SetMinimum, minimum, seconds);
}

} // namespace velmora
