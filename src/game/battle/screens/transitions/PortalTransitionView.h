#pragma once

#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Component.h"

namespace critters {

// The glow that covers the battle while the party walks through a portal. Runs in frame time.
class PortalTransitionView final : public Component {
public:
	Ref<Image> portalImage;

	// Both start from the present alpha.
	Tween ShowPortal() { return FadeGlowTo(1); }
	Tween HidePortal() { return FadeGlowTo(0); }

	void List(Members& m) override;
	void OnDestroyed() override { portalTween.Kill(); }

private:
	Tween FadeGlowTo(float alpha);

	Tween portalTween;
};

} // namespace critters
