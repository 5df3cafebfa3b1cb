#pragma once

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

class Group;
class Image;
class ParticleSystem;
class Rectangle;

// The choreography of the intro before a boss fight: two panels slide in, the versus emblem bursts, the portraits
// appear, and after a short hold it all plays backwards. The template holds every piece in its starting state. It runs
// in frame time, and shows and hides its own object.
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

	// The tween completes with the forward part.
	Tween PlayMotion();
	// Back to the starting state, and hidden.
	void Skip();

	void List(Members& m) override;
	void OnDestroyed() override { motionSequence.Kill(); }

private:
	void AddSidePanels(Sequence& sequence) const;
	void AddVersusBurst(Sequence& sequence) const;
	void AddPortraits(Sequence& sequence) const;

	Tween motionSequence;
};
