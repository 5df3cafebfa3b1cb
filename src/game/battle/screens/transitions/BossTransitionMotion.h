#pragma once

#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Component.h"

namespace velmora {
class Group;
class Image;
class ParticleSystem;
class Rectangle;
} // namespace velmora

namespace critters {

// The animation before a boss fight: two panels slide in, a "versus" emblem appears between them, then the portraits.
// After a short pause everything plays backwards. The template defines the initial state. Runs in frame time, and
// activates its object by itself.
class BossTransitionMotion final : public Component {
public:
	Ref<Rectangle> rightViewSide;
	Ref<Rectangle> leftViewSide;
	Ref<Rectangle> rightFinalAnchorPoint;
	Ref<Rectangle> leftFinalAnchorPoint;
	Ref<Image> vsLogo;
	Ref<Image> impactSprite;
	Ref<Rectangle> lightningMask;
	Ref<Rectangle> lightningSpriteFullSize;
	Ref<Rectangle> character;
	Ref<Rectangle> boss;
	Ref<Group> characterCanvasGroup;
	Ref<Group> enemyCanvasGroup;
	Ref<Rectangle> characterFinalAnchorPoint;
	Ref<Rectangle> enemyFinalAnchorPoint;
	Ref<ParticleSystem> particles;
	float anchorMoveDuration = 0.5f;
	float vsDuration = 0.3f;
	float characterPresentationDuration = 0.3f;
	Easing anchorMoveEase{};
	Easing vsScaleEase{};
	Easing vsFadeEase{};
	Easing vsLightingGrowEase{};
	Easing characterMoveEase{};
	Easing characterFadeEase{};

	// The tween completes before the backward part begins.
	Tween PlayMotion();
	// Restores the initial state and hides the object.
	void Skip();

	void List(Members& m) override;
	void OnDestroyed() override { motionSequence.Kill(); }

private:
	void AddSidePanels(Sequence& sequence) const;
	void AddVersusBurst(Sequence& sequence) const;
	void AddPortraits(Sequence& sequence) const;

	Tween motionSequence;
};

} // namespace critters
