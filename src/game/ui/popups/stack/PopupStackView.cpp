#include "game/ui/popups/stack/PopupStackView.h"

#include "game/ui/widgets/Copies.h"
#include "game/ui/widgets/Visibility.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/ui/Input.h"

namespace critters {

namespace {
constexpr double FadeTime = 0.25; // seconds
}

void PopupStackView::List(Members& m) {
	m("popupParent", popupParent)("canvasGroup", canvasGroup)("popupContainerTemplate", popupContainerTemplate);
}

void PopupStackView::OnCreated() { SetVisibility(*canvasGroup, false); }

void PopupStackView::OnUpdate() {
	if (Input::Current().WentDown(Key::Escape)) escape.Trigger();
}

void PopupStackView::SetState(bool state) {
	canvasTween.Kill();
	canvasTween = FadeTo(*canvasGroup, state ? 1 : 0, FadeTime);
	canvasGroup->SetBlocksTouches(state);
}

PopupContainerView& PopupStackView::AddContainer() { return AddCopy(*popupContainerTemplate, *popupParent); }

} // namespace critters
