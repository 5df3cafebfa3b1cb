#pragma once

#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Component.h"

namespace velmora {
class Image;
}

namespace critters {

// The wipe transition between two stages: three coloured layers move across the battle, one after the other. Its
// duration follows the game speed. Each call replaces a running transition and returns the new tween.
class FadeTransitionView final : public Component {
public:
	enum class Side { Left, Right };

	Ref<Image> layer1;
	Ref<Image> layer2;
	Ref<Image> layer3;
	Easing enterEase{};
	Easing exitEase{};
	float enterDuration = 0.3f;
	float enterDelay = 0.05f;
	float exitDuration = 0.3f;
	float exitDelay = 0.05f;

	// Covers the battle and keeps it covered until Exit.
	Tween Enter(Side from);
	Tween Exit(Side towards);

	void List(Members& m) override;
	void OnDestroyed() override { sequence.Kill(); }

private:
	void PrepareLayers(float fill, Side origin);
	void HideLayers();
	Tween Replace(Tween wipe);

	Tween sequence;
};

} // namespace critters
