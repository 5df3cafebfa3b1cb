#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/ui/PointerHandler.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

// The container that a virtual grid places and recycles. It holds one content view at a time, animates its entrance,
// gives press feedback and reports taps with the index that it currently shows. The content belongs to the grid's
// adapter.
class VirtualGridCellContainer : public Component, public IPointerHandler {
public:
	enum class Motion { None, Bounce, Fade, BounceAndFade };

	int index = 0;
	bool visible = false;
	Motion pointerDownMotion = Motion::Bounce;
	// If false, a press is still animated, but no tap is reported.
	bool interactable = true;

	Rectangle& containerRect() const { return *rc; }
	Object* content() const { return content_.get(); }

	// Stretches the new content over the cell and shows it. Returns the former content, hidden, so that the caller can
	// recycle it. Null empties the container.
	Object* SetContent(Object* newContent, Motion motion = Motion::None);
	// Animates the entrance of the present content. Throws for Motion::None.
	void DoMotion(Motion motion);

	// A disabled container is hidden, and its grid never reports it as visible.
	bool disabled() const { return disabled_; }
	void DisableCell();
	void EnableCell();

	IEventBinder<int>& onTap() { return onTap_; }
	// Removes all listeners, the grid's own included: onCellTapped is no longer raised for this container.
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

} // namespace critters
