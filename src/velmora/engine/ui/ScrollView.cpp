/*
 * Moves a content rectangle within its parent's rectangle, the viewport. Dragging, the wheel's
 * glide, inertia and SetNormalizedPosition all go through MoveBy, which keeps the content within
 * its limits. Enabled views are listed in `moving`; MoveAll advances them by the frame time, and
 * Advance applies inertia and glide, then reports a changed position to the listeners.
 */
#include "velmora/engine/ui/ScrollView.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

#include <algorithm>

namespace velmora {

namespace {

// References that an ended run left behind are false.
std::vector<Ref<ScrollView>> moving;

// Below this speed the inertia stops.
constexpr float Rest = 1;
// Exponential smoothing of the wheel: so many times the remaining way in a second.
constexpr float GlideRate = 18;

}  // namespace

void ScrollView::List(Members& m) {
	m("content", content)("horizontal", horizontal)("vertical", vertical)("inertia", inertia)(
		"decelerationRate", decelerationRate)("scrollSensitivity", scrollSensitivity);
}

void ScrollView::OnEnabled() {
	moving.emplace_back(this);
	if (content) lastPosition = content->anchoredPosition();
}

void ScrollView::OnDisabled() {
	std::erase(moving, Ref<ScrollView>(this));
	Stop();
	dragging = false;
}

Rectangle* ScrollView::viewport() const {
	const Object* parent = content ? content->object().parent() : nullptr;
	return parent ? parent->transform().rectangle() : nullptr;
}

ScrollView::Hidden ScrollView::hidden() const {
	const Rectangle* view = viewport();
	if (!view) return {};
	const Rect seen = view->area();
	const Rect all = content->area();
	const Vector3& position = content->object().transform().position();
	const Vector3& scale = content->object().transform().scale();
	// First how much larger the content is than the viewport, then how much of it lies hidden to
	// the left and below. Content 300 high in a viewport of 100, both with central pivots and at
	// position 0, gives 200 and -50 + 150 = 100, the middle.
	return {{all.width * scale.x - seen.width, all.height * scale.y - seen.height},
		{seen.left - position.x - all.left * scale.x, seen.bottom - position.y - all.bottom * scale.y}};
}

Vector2 ScrollView::normalizedPosition() const {
	const Hidden now = hidden();
	// Content that fits has nothing to divide by; it counts as being at the left, 0, and at the
	// top, 1.
	return {now.all.x > 0 ? std::clamp(now.before.x / now.all.x, 0.0f, 1.0f) : 0,
		now.all.y > 0 ? std::clamp(now.before.y / now.all.y, 0.0f, 1.0f) : 1};
}

void ScrollView::SetNormalizedPosition(Vector2 position) {
	if (!viewport()) return;
	// A glide still under way would carry the content off the new position.
	glide = {};
	// The hidden size is only right once the content has its final size.
	content->SettleNow();
	const Hidden now = hidden();
	// MoveBy subtracts its way from the hidden part, so this leaves position * all. With 100 of
	// 200 hidden below, position 1 needs a way of -100 and ends at 200, the top.
	MoveBy(now.before - position * now.all);
	TellIfMoved();
}

void ScrollView::MoveBy(Vector2 way) {
	if (!viewport()) return;
	const Hidden now = hidden();
	// Before: from nothing to all that is hidden. Content that fits has its top and left at the edge.
	const auto kept = [](float before, float all, float whenItFits) {
		return all > 0 ? std::clamp(before, 0.0f, all) : whenItFits;
	};
	const Vector2 wanted = now.before - way;
	// Vertically the fallback is the negative difference itself: the hidden part below then equals
	// the whole, which puts the two top edges together.
	const Vector2 allowed{kept(wanted.x, now.all.x, 0), kept(wanted.y, now.all.y, now.all.y)};
	// Reaching a limit ends the motion on that axis, or it would go on pushing against the edge.
	if (horizontal && allowed.x != wanted.x) velocity_.x = glide.x = 0;
	if (vertical && allowed.y != wanted.y) velocity_.y = glide.y = 0;
	const Vector2 step = now.before - allowed;
	if (step == Vector2()) return;
	content->SetAnchoredPosition(content->anchoredPosition() + Vector2{horizontal ? step.x : 0, vertical ? step.y : 0});
}

void ScrollView::TellIfMoved() {
	Moved();
	const Vector2 position = normalizedPosition();
	if (position != changed_.value()) changed_.Set(position);
}

void ScrollView::MoveAll() {
	const auto seconds = static_cast<float>(Clock().frameTime);
	// By index: a listener may switch scroll views.
	for (std::size_t i = 0; i < moving.size(); ++i) {
		// A copy, because a listener that enables a view can make the vector reallocate.
		const Ref<ScrollView> view = moving[i];
		if (view) Log::Guard("A scroll view", [&] { view->Advance(seconds); });
	}
	std::erase_if(moving, [](const Ref<ScrollView>& view) { return !view; });
}

void ScrollView::Advance(float seconds) {
	if (!content) return;
	if (dragging && seconds > 0) {
		const Vector2 now = (content->anchoredPosition() - lastPosition) * (1 / seconds);
		// Smooths the measured speed: a frame of 0.02 s takes over 20 percent of the difference,
		// one of 0.1 s or more all of it. After the drag, inertia starts from this value.
		velocity_ += (now - velocity_) * std::min(1.0f, seconds * 10);
	}
	Vector2 way;
	if (!dragging && velocity_ != Vector2()) {
		// The rate is the share of speed left after one second, whatever the frame rate: 0.25
		// leaves half after 0.5 s.
		velocity_ = inertia ? velocity_ * std::pow(decelerationRate, seconds) : Vector2();
		if (std::abs(velocity_.x) < Rest) velocity_.x = 0;
		if (std::abs(velocity_.y) < Rest) velocity_.y = 0;
		way = velocity_ * seconds;
	}
	MoveBy(way + TakeGlideStep(seconds));
	lastPosition = content->anchoredPosition();
	TellIfMoved();
}

Vector2 ScrollView::TakeGlideStep(float seconds) {
	// The exponential makes two short frames cover as much as one long one; 0.05 s takes about 59
	// percent of the way. A remainder below 1 is taken at once, so that the glide ends.
	const Vector2 step = glide.length() < 1 ? glide : glide * (1 - std::exp(-GlideRate * seconds));
	glide = glide - step;
	return step;
}

// The glide's current speed is its remaining way times the rate: 100 left means 1800 per second.
Vector2 ScrollView::velocity() const { return velocity_ + glide * GlideRate; }

void ScrollView::OnPress(const Pointer&) { Stop(); }

void ScrollView::OnBeginDrag(const Pointer& pointer) {
	const Rectangle* view = viewport();
	if (!view || !view->FromScreen(pointer.position, dragStart)) return;
	contentStart = lastPosition = content->anchoredPosition();
	dragging = true;
}

void ScrollView::OnDrag(const Pointer& pointer) {
	const Rectangle* view = viewport();
	Vector2 point;
	if (!dragging || !view || !view->FromScreen(pointer.position, point)) return;
	// Reckoned from the start of the drag and not from the last event. After a pull beyond the
	// edge, the content waits until the pointer has come back that far.
	MoveBy(contentStart + point - dragStart - content->anchoredPosition());
}

void ScrollView::OnEndDrag(const Pointer&) { dragging = false; }

void ScrollView::OnWheel(Vector2 notches) {
	velocity_ = {};
	// Vertical notches take precedence; horizontal ones count with the opposite sign, so {1, 0}
	// moves the content of a horizontal view to the left.
	const float turn = notches.y != 0 ? notches.y : -notches.x;
	// Notches add up while an earlier glide is still running.
	glide += vertical ? Vector2{0, -turn * scrollSensitivity} : Vector2{turn * scrollSensitivity, 0};
}

bool ScrollView::TakesTouch(Vector2 screenPoint) const {
	const Rectangle* view = viewport();
	return view && view->ContainsScreenPoint(screenPoint);
}

} // namespace velmora
