#pragma once

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

class Image;

// The wipe between two stages: three coloured layers that sweep across the battle, slightly apart. It follows the game
// speed. Each operation replaces the running wipe and returns its own.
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

	// Covers the battle, and leaves it covered.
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
