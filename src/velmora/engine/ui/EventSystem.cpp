/*
 * Turns the steps that Input recorded during a frame into calls on the handlers of the touched
 * objects. OnUpdate takes the steps in order: Down hit-tests and picks a press target and a drag
 * target, Follow moves the pointer and may start a drag, and Up ends the press. The number in
 * press ties a release to its press and is 0 when none is in progress. Tell makes the calls.
 */
#include "velmora/engine/ui/EventSystem.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/engine/ui/TextInput.h"
#include "velmora/engine/ui/TopmostTouch.h"

#include <algorithm>

namespace velmora {

namespace {

constexpr double DoubleTapTime = 0.2; // seconds
constexpr float DoubleTapDistance = 100;

template<class Handler>
bool Handles(const Object& object) {
	// Inactive components don't count, so an object whose handlers are all inactive lets the event
	// pass to an ancestor.
	return std::any_of(object.components().begin(), object.components().end(), [](const auto& component) {
		return component->isActive() && component->type().As(*component, CastTo<Handler>());
	});
}

template<class Handler>
Object* NearestWith(Object* object) {
	while (object && !Handles<Handler>(*object)) object = object->parent();
	return object;
}

// Each of the object's handlers may destroy or deactivate it; the others then hear nothing.
template<class Handler, class Call>
void Tell(const Ref<Object>& object, const Call& call) {
	// Everything is read again before each handler, and an index stays usable when a handler adds
	// components.
	for (std::size_t i = 0; object && object->isActive() && i < object->components().size(); ++i) {
		auto component = object->components()[i];
		if (!component->isActive()) continue;
		auto* handler = static_cast<Handler*>(component->type().As(*component, CastTo<Handler>()));
		if (handler) Log::Guard("A handler of the pointer", [&] { call(*handler); });
	}
}

// An object lies in itself. A null object lies in nothing.
bool LiesIn(const Object* object, const Object* above) {
	while (object && object != above) object = object->parent();
	return object;
}

}  // namespace

void EventSystem::List(Members& m) { m("dragThreshold", dragThreshold); }

void EventSystem::IgnoreDoubleTap() { doubleTapEnd = Clock().gameTime + DoubleTapTime; }

// Measured from the pointer's last dispatched position. After a call at game time 10, a press at
// 10.1 and 60 units away is ignored, one 100 units away is not.
bool EventSystem::Ignores(Vector2 position) const {
	return Clock().gameTime < doubleTapEnd && (position - pointer.position).length() < DoubleTapDistance;
}

void EventSystem::OnUpdate() {
	if (!acceptsInput()) return;
	const auto input = Input::CurrentShared();
	const auto& steps = input->steps();
	// A press that ended while input was blocked.
	const bool known = press == input->heldPress() ||
		std::any_of(steps.begin(), steps.end(), [&](const Input::Step& step) { return step.press == press; });
	// It gets its up but no click.
	if (press != 0 && !known) Up(false);

	for (std::size_t i = 0; i < steps.size() && acceptsInput(); ++i) {
		// A copy, since a handler that feeds Input can make the vector move.
		const Input::Step step = steps[i];
		if (step.kind == Input::Step::Kind::Press) {
			Down(step);
		} else if (step.kind == Input::Step::Kind::Wheel) {
			Tell<IWheelHandler>(NearestWith<IWheelHandler>(TopmostTouch(step.position)),
				[&](IWheelHandler& handler) { handler.OnWheel(step.notches); });
		} else if (press != 0 && step.press == press) {
			// The last move must count before the up: pressed at x 0 and released at x 25 within
			// one frame, with a threshold of 20, is a drag and not a click.
			Follow(step.position);
			Up(true);
		}
	}
	if (press != 0 && acceptsInput()) Follow(input->pointer());

	const auto& strokes = input->strokes();
	// The focus is looked up for each stroke, because the one before may have ended it.
	for (std::size_t i = 0; i < strokes.size() && acceptsInput(); ++i) {
		if (TextInput* text = TextInput::Focused()) text->Take(strokes[i]);
	}
}

void EventSystem::Down(const Input::Step& step) {
	if (press != 0) Up(false);
	// press stays 0, so the release of an ignored press finds no match either.
	if (Ignores(step.position)) return;
	press = step.press;
	pointer = {step.position, step.position, dragThreshold};
	Object* touched = TopmostTouch(step.position);
	pressed = NearestWith<IPointerHandler>(touched);
	dragged = NearestWith<IDragHandler>(touched);
	dragging = false;
	inside = true;
	TextInput* text = TextInput::Focused();
	if (text && !LiesIn(touched, &text->object())) text->Leave(TextInput::End::LostFocus);
	// A press anywhere in a list stops its inertia.
	for (Object* around = dragged.get(); around; around = NearestWith<IDragHandler>(around->parent())) {
		Tell<IDragHandler>(around, [&](IDragHandler& handler) { handler.OnPress(pointer); });
	}
	Tell<IPointerHandler>(pressed, [&](IPointerHandler& handler) { handler.OnPointerDown(pointer); });
}

void EventSystem::Follow(Vector2 position) {
	if (pointer.position == position) return;
	pointer.position = position;
	// The straight distance from the press, not the length of the path.
	if (!dragging && dragged && dragged->isActive() && pointer.distance() >= dragThreshold) {
		dragging = true;
		// The press target gives way to a different drag target: it gets its up now, and no click
		// later. If both are the same object, it stays pressed.
		if (pressed != dragged) Leave();
		Tell<IDragHandler>(dragged, [&](IDragHandler& handler) { handler.OnBeginDrag(pointer); });
	}
	if (dragging) Tell<IDragHandler>(dragged, [&](IDragHandler& handler) { handler.OnDrag(pointer); });
	if (!pressed) return;
	// Coming back only sets the flag, so leaving again raises another exit.
	const bool wasInside = std::exchange(inside, isOn(pressed));
	if (wasInside && !inside) {
		Tell<IPointerHandler>(pressed, [&](IPointerHandler& handler) { handler.OnPointerExit(pointer); });
	}
}

bool EventSystem::isOn(const Ref<Object>& element) const {
	return element && LiesIn(TopmostTouch(pointer.position), element.get());
}

void EventSystem::Leave() {
	// Emptied before the call, so a second Leave from within the handler tells nobody.
	const Ref<Object> left = std::exchange(pressed, nullptr);
	Tell<IPointerHandler>(left, [&](IPointerHandler& handler) { handler.OnPointerUp(pointer); });
}

void EventSystem::Up(bool mayClick) {
	press = 0;
	// Leave empties pressed, but the click still needs the target.
	const Ref<Object> target = pressed;
	Leave();
	if (target && mayClick && !dragging && isOn(target)) {
		Tell<IPointerHandler>(target, [&](IPointerHandler& handler) { handler.OnPointerClick(pointer); });
	}
	// Both drag fields are reset before the handler runs, so it finds no drag in progress.
	const Ref<Object> drag = std::exchange(dragged, nullptr);
	if (std::exchange(dragging, false))
		Tell<IDragHandler>(drag, [&](IDragHandler& handler) { handler.OnEndDrag(pointer); });
}

} // namespace velmora
