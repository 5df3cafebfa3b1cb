#pragma once

#include "base/events/BindableEvent.h"
#include "engine/motion/Tween.h"
#include "game/ui/popups/stack/PopupContainerView.h"

// The layer above all screens in which popups are shown. It also watches the back key.
class PopupStackView : public Component {
public:
	Ref<Object> popupParent;
	Ref<Group> canvasGroup;
	Ref<PopupContainerView> popupContainerTemplate;

	IEventBinder<>& onEscape() { return escape; }
	// Fades the layer in or out. It takes taps, or stops taking them, at once.
	void SetState(bool state);
	// Above all earlier ones.
	PopupContainerView& AddContainer();

	void List(Members& m) override;
	void OnCreated() override;
	void OnUpdate() override;

private:
	BindableEvent<> escape;
	Tween canvasTween;
};
