#pragma once

#include "velmora/engine/motion/Curve.h"
#include "velmora/engine/motion/Easing.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

namespace velmora {
class Group;
class ParticleSystem;
} // namespace velmora

namespace critters {

// The reveal animation for a newly purchased skill: the button shakes and grows, then the cover over the icon breaks.
// Each step has a start delay and a duration in seconds; `timeScale` affects only the durations. Off as shipped.
class SkillRevealAnimation final : public Component {
public:
	// Restarts an animation in progress.
	void PlayRevealAnimation();
	void StopAnimation();
	// The time until the last step ends. Particles may be visible for longer.
	float EstimatedDuration() const;

	void ShowCoverImage() { SetCoverAlpha(1); }
	void HideCoverImage();
	bool IsCoverImageVisible() const { return GetCoverAlpha() > 0.01f; }
	float GetCoverAlpha() const;
	void SetCoverAlpha(float alpha);

	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override { animationSequence.Kill(); }

private:
	struct Step {
		float startDelay = 0;
		float duration = 0;
		Easing ease = Easing::OutQuad;
		Curve curve{};      // replaces the easing; for a pulse, the scale over time from 0 to 1
		float strength = 0; // for shakes
		int vibrato = 0;

		void List(Members& m);
	};

	void Add(Sequence& sequence, const Step& step, Tween tween) const;
	void AddShake(Sequence& sequence, const Step& step) const;
	void AddPulse(Sequence& sequence, const Step& step, Object& target, const Vector3& restScale) const;
	void AddParticles(Sequence& sequence, float startDelay, Ref<ParticleSystem> particles) const;
	void Rest();
	float LengthOf(const Step& step) const { return step.duration * timeScale; }

	Ref<Object> buttonTransform;
	Ref<Object> iconTransform; // optional; animated like the button
	Ref<Group> coverMaskGroup;
	float timeScale = 1;
	Step initialShake{.duration = 0.2f, .strength = 15, .vibrato = 5};
	Step shake{.startDelay = 0.3f, .duration = 0.3f, .strength = 10, .vibrato = 10};
	Step scale{.duration = 0.4f};
	Step iconScale{.startDelay = 0.05f, .duration = 0.25f};
	Step coverFade{.startDelay = 0.4f, .duration = 0.3f};
	Ref<ParticleSystem> shatterParticles;
	float shatterParticlesStartDelay = 0.4f;
	Ref<ParticleSystem> revealParticles;
	float revealParticlesStartDelay = 0.2f;

	Vector3 originalPosition;
	Vector3 originalScale;
	Vector3 originalIconScale;
	Tween animationSequence;
};

} // namespace critters
