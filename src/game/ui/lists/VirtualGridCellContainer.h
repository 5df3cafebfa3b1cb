#pragma once

#include "base/events/BindableEvent.h"
#include "engine/motion/Tween.h"
#include "engine/picture/Group.h"
#include "engine/ui/PointerHandler.h"
#include "engine/ui/Rectangle.h"

// What a virtual grid places and reuses: a rectangle that carries one content view at a time. It plays an entrance when
// content arrives, gives press feedback and reports taps with the index that it shows now. The content belongs to the
// grid's adapter; the container is only its parent.
class VirtualGridCellContainer : public Component, public IPointerHandler {
public:
	enum class Motion { None, Bounce, Fade, BounceAndFade };

	int index = 0;
	bool visible = false;
	Motion pointerDownMotion = Motion::Bounce;
	// While false, presses are still felt but no tap is reported.
	bool interactable = true;

	Rectangle& containerRect() const { return *rc; }
	Object* content() const { return content_.get(); }

	// Stretches the new content over the cell and shows it. Returns the former content, hidden, for the caller to
	// recycle. Null empties the container.
	Object* SetContent(Object* newContent, Motion motion = Motion::None);
	// Plays an entrance on the present content. Throws for None.
	void DoMotion(Motion motion);

	// A disabled container is parked: hidden, and never reported by its grid.
	bool disabled() const { return disabled_; }
	void DisableCell();
	void EnableCell();

	IEventBinder<int>& onTap() { return onTap_; }
	// Drops the grid's own listener too, so that taps reach only those who bind afterwards.
	void RemoveListeners() { onTap_.Dispose(); }
	void InvokeTap() { onTap_.Set(index); }

	void OnPointerDown(const Pointer& pointer) override;
	void OnPointerUp(const Pointer& pointer) override;
	void OnPointerExit(const Pointer&) override { isPointerDown = false; }
	void OnDestroyed() override { motion.Kill(); }
	void List(Members& m) override;

private:
	struct Pose {
		float scale = 1;
		float alpha = 1;
	};
	void Rest();
	void Play(Motion kind, Pose from, Pose to, double seconds);

	Ref<Rectangle> rc;
	Ref<Object> contentParent;
	Ref<Group> canvasGroup;
	Ref<Object> content_;
	bool disabled_ = false;
	bool isPointerDown = false;
	Tween motion;
	BindableEvent<int> onTap_{true};
};
