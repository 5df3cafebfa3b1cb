/*
 * Builds the reveal as one sequence on three targets: the button's transform, an optional icon
 * transform and the group that covers the icon. A new run first undoes the previous one, records
 * the resting position and scales, and then inserts shakes, pulses, the fade and particle
 * callbacks at their own start delays, so that they can overlap. Completion, a stop and a restart
 * share one reset, which restores the recorded values only while a sequence is held. The cover's
 * alpha can also be set or faded outside the sequence.
 */
#include "game/skills/screens/buttons/SkillRevealAnimation.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/motion/ParticleSystem.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/scene/Object.h"

#include <algorithm>

namespace critters {

namespace {
constexpr float ShakeRandomness = 50; // degrees
}

void SkillRevealAnimation::Step::List(Members& m) {
	m("startDelay", startDelay)("duration", duration)("ease", ease)("curve", curve);
	m("strength", strength)("vibrato", vibrato);
}

void SkillRevealAnimation::List(Members& m) {
	m("buttonTransform", buttonTransform).Optional("iconTransform", iconTransform)("coverMaskGroup", coverMaskGroup);
	m("timeScale", timeScale)("initialShake", initialShake)("shake", shake)("scale", scale)("iconScale", iconScale);
	m("coverFade", coverFade);
	m.Optional("shatterParticles", shatterParticles)("shatterParticlesStartDelay", shatterParticlesStartDelay);
	m.Optional("revealParticles", revealParticles)("revealParticlesStartDelay", revealParticlesStartDelay);
}

void SkillRevealAnimation::OnCreated() { SetCoverAlpha(0); }

float SkillRevealAnimation::GetCoverAlpha() const { return coverMaskGroup->alpha(); }

void SkillRevealAnimation::SetCoverAlpha(float alpha) {
	// A fade still running on the group would overwrite the new alpha at its next step.
	Tweens::Kill(coverMaskGroup);
	coverMaskGroup->SetAlpha(alpha);
}

void SkillRevealAnimation::HideCoverImage() {
	Tweens::Kill(coverMaskGroup);
	FadeTo(*coverMaskGroup, 0, coverFade.duration).SetEasing(coverFade.ease);
}

float SkillRevealAnimation::EstimatedDuration() const {
	// Delays are not scaled. With the default steps the cover fade ends last: at 0.4 + 0.3 = 0.7 s
	// for a timeScale of 1, and at 0.4 + 0.6 = 1.0 s for 2.
	const auto endOf = [this](const Step& step) { return step.startDelay + LengthOf(step); };
	return std::max(
		{endOf(initialShake), endOf(scale), endOf(shake), endOf(coverFade), iconTransform ? endOf(iconScale) : 0});
}

void SkillRevealAnimation::PlayRevealAnimation() {
	// Resets the button first, since a running animation may have moved it.
	Rest();
	originalPosition = buttonTransform->transform().position();
	originalScale = buttonTransform->transform().scale();
	if (iconTransform) originalIconScale = iconTransform->transform().scale();

	Sequence sequence;
	AddShake(sequence, initialShake);
	AddPulse(sequence, scale, *buttonTransform, originalScale);
	AddShake(sequence, shake);
	if (iconTransform) AddPulse(sequence, iconScale, *iconTransform, originalIconScale);
	Add(sequence, coverFade, FadeTo(*coverMaskGroup, 0, LengthOf(coverFade)));
	AddParticles(sequence, revealParticlesStartDelay, revealParticles);
	AddParticles(sequence, shatterParticlesStartDelay, shatterParticles);
	// StopAnimation also clears the held sequence, so a later stop cannot move the button back to
	// a position recorded by a finished run.
	animationSequence = sequence.WhenCompleted(WhileAlive(this, [this] { StopAnimation(); }));
}

void SkillRevealAnimation::StopAnimation() {
	Rest();
	SetCoverAlpha(0);
}

void SkillRevealAnimation::Rest() {
	// Without a held sequence, the recorded values are either unset or already restored, and must
	// not be applied.
	if (animationSequence == Tween()) return;
	std::exchange(animationSequence, {}).Kill();
	buttonTransform->transform().SetPosition(originalPosition);
	buttonTransform->transform().SetScale(originalScale);
	if (iconTransform) iconTransform->transform().SetScale(originalIconScale);
}

void SkillRevealAnimation::Add(Sequence& sequence, const Step& step, Tween tween) const {
	sequence.Insert(step.startDelay, step.curve.isSet() ? tween.SetEasing(step.curve) : tween.SetEasing(step.ease));
}

void SkillRevealAnimation::AddShake(Sequence& sequence, const Step& step) const {
	const Vector3 strength(step.strength, step.strength, 0);
	Add(sequence, step,
		Shake(*buttonTransform, Property::Position, strength, LengthOf(step), step.vibrato, ShakeRandomness));
}

void SkillRevealAnimation::AddPulse(
	Sequence& sequence, const Step& step, Object& target, const Vector3& restScale) const {
	// The tweened value is the time from 0 to 1, and the curve's value at that time multiplies the
	// resting scale: 1.2 on a resting scale of 1 gives 1.2. At time 1 the exact resting scale is
	// written, whatever the curve ends on. Without a curve the scale stays at rest throughout.
	const auto pulse = [&target, restScale, curve = step.curve](float time) {
		target.transform().SetScale(curve.isSet() && time < 1 ? restScale * curve.At(time) : restScale);
	};
	Tween tween = TweenValue<float>(&target, [] { return 0.0f; }, pulse, 1, LengthOf(step));
	// Linear, since any other easing would distort the times at which the curve is read.
	sequence.Insert(step.startDelay, tween.SetEasing(Easing::Linear));
}

void SkillRevealAnimation::AddParticles(Sequence& sequence, float startDelay, Ref<ParticleSystem> particles) const {
	sequence.InsertCallback(startDelay, [particles] {
		// Tested when the callback runs, because both particle systems are optional.
		if (!particles) return;
		particles->Stop();
		particles->Play();
	});
}

} // namespace critters
