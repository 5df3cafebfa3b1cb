#pragma once

#include "game/ui/widgets/LongPressEventTrigger.h"

namespace critters {

// Reports drag gestures on its object, in screen positions. Starting a drag cancels a long press.
class DragEventTrigger : public Component, public IDragHandler {
public:
	Ref<LongPressEventTrigger> longPressEventTrigger;

	IEventBinder<Vector2>& onStartDrag() { return startDrag; }
	IEventBinder<Vector2>& onDrag() { return drag; }
	IEventBinder<Vector2>& onEndDrag() { return endDrag; }

	void List(Members& m) override;
	void OnBeginDrag(const Pointer& pointer) override;
	void OnDrag(const Pointer& pointer) override { drag.Set(pointer.position); }
	void OnEndDrag(const Pointer& pointer) override { endDrag.Set(pointer.position); }

private:
	BindableEvent<Vector2> startDrag{true};
	BindableEvent<Vector2> drag{true};
	BindableEvent<Vector2> endDrag{true};
};

} // namespace critters
