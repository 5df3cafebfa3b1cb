#pragma once

#include "game/ui/popups/stack/PopupContainerView.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/motion/Tween.h"

namespace critters {

// The layer for popups, above all screens. It also reports the back key.
class PopupStackView : public Component {
public:
	Ref<Object> popupParent;
	Ref<Group> canvasGroup;
	Ref<PopupContainerView> popupContainerTemplate;

	IEventBinder<>& onEscape() { return escape; }
	// Fades the layer in or out. Whether it takes input changes immediately.
	void SetState(bool state);
	// Adds a container above all others.
	PopupContainerView& AddContainer();

	void List(Members& m) override;
	void OnCreated() override;
	void OnUpdate() override;

private:
	BindableEvent<> escape;
	Tween canvasTween;
};

} // namespace critters
