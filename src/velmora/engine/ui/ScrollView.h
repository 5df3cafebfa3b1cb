#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/ui/PointerHandler.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/engine/ui/TouchSurface.h"

namespace velmora {

// Scrolls its content within the viewport (the content's parent) by drag, wheel or code. The position is always clamped
// to the content's edges; content that fits stays at the top left. After a drag it continues with inertia. While it is
// disabled, only code moves it.
class ScrollView : public Component, public IDragHandler, public IWheelHandler, public ITouchSurface {
public:
	Ref<Rectangle> content;
	bool horizontal = false;
	bool vertical = true;
	bool inertia = true;
	// The share of the velocity that is left after a second.
	float decelerationRate = 0.135f;
	// How far a notch of the wheel glides the content: about one row.
	float scrollSensitivity = 180;

	// Where the content stands: x is 0 at its left end, y is 1 at its top and 0 at its bottom.
	Vector2 normalizedPosition() const;
	// Settles the content's layout first.
	void SetNormalizedPosition(Vector2 position);
	void SetVerticalNormalizedPosition(float position) { SetNormalizedPosition({normalizedPosition().x, position}); }
	// The normalised position after each change: at once when code sets it, else once a frame.
	IEventBinder<Vector2>& changed() { return changed_; }

	// Units per second; exactly 0 at rest.
	Vector2 velocity() const;
	void SetVelocity(Vector2 velocity) { velocity_ = velocity; }
	void Stop() { velocity_ = glide = {}; }

	Rectangle* viewport() const;

	// Updates all scroll views, once per frame: after the tweens and before whatever is pinned to a row.
	static void MoveAll();

	void OnPress(const Pointer& pointer) override;
	void OnBeginDrag(const Pointer& pointer) override;
	void OnDrag(const Pointer& pointer) override;
	void OnEndDrag(const Pointer& pointer) override;
	void OnWheel(Vector2 notches) override;
	bool TakesTouch(Vector2 screenPoint) const override;
	void OnEnabled() override;
	void OnDisabled() override;
	void List(Members& m) override;

protected:
	// After every change of position, before anybody is told.
	virtual void Moved() {}
	// Moves the content, as far as its edges allow.
	void MoveBy(Vector2 way);
	void TellIfMoved();

private:
	void Advance(float seconds);
	Vector2 TakeGlideStep(float seconds);
	// How much of the content is hidden, and how much of that on the left and below.
	struct Hidden {
		Vector2 all;
		Vector2 before;
	};
	Hidden hidden() const;

	BindableEvent<Vector2> changed_{true, {0, 1}};
	Vector2 velocity_;
	Vector2 glide; // the remaining distance of smooth wheel scrolling
	Vector2 dragStart;
	Vector2 contentStart;
	Vector2 lastPosition;
	bool dragging = false;
};

} // namespace velmora
