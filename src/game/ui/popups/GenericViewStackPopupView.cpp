/*
 * Adds a background, a back button and a fading content group to a sliding popup. The content's
 * opacity and its reaction to touches are separate, so an owner who hides the content also has to
 * disable its interaction.
 */
#include "game/ui/popups/GenericViewStackPopupView.h"

#include "velmora/engine/motion/ComponentMotions.h"

namespace critters {

namespace {
constexpr double ContentFadeTime = 0.2; // seconds
}

void GenericViewStackPopupView::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	m("bgImage", bgImage)("backButton", backButton)("viewStackParent", viewStackParent)("contentGroup", contentGroup);
	m.Optional("fallbackBgImage", fallbackBgImage);
}

void GenericViewStackPopupView::OnCreated() {
	BaseAnimatedPopupView::OnCreated();
	bgImage->onSpriteLoaded().Bind([fallback = fallbackBgImage] {
		// The fallback is optional, and the handler holds its own reference to it instead of the
		// view.
		if (fallback) fallback->object().SetActive(false);
	});
}

void GenericViewStackPopupView::HideElements() {
	HideBackButton();
	bgImage->object().SetActive(false);
}

Task<> GenericViewStackPopupView::FadeContent(float alpha, CancellationToken cancellation) {
	// Two running fades would both write the same alpha.
	contentFade.Kill();
	contentFade = FadeTo(*contentGroup, alpha, ContentFadeTime);
	return contentFade.Wait(std::move(cancellation));
}

} // namespace critters
