/*
 * Turns elapsed game time into a progress value and writes the matching frame, tint and dissolve
 * value into the VatMesh on the same object. A pass begins in ResetAnimation, advances in OnUpdate
 * and ends by holding the last state or by starting over. OnCreated must find the mesh first,
 * since the other steps write to it unchecked.
 */
#include "game/battle/effects/VatAnimator.h"

#include "game/battle/effects/VatMesh.h"
#include "velmora/base/Exception.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/scene/Object.h"

namespace critters {

void VatAnimator::List(Members& m) {
	m("shaderType", shaderType)("animationCurve", animationCurve)("dissolveCurve", dissolveCurve);
	m("colorGradient", colorGradient)("animationSpeed", animationSpeed)("startDelay", startDelay)("loop", loop);
	m("resetAnimationOnEnable", resetAnimationOnEnable)("frameCount", frameCount)("fps", fps);
}

void VatAnimator::OnCreated() {
	mesh = object().Find<VatMesh>();
	if (!mesh) throw InvalidOperationException("A VatAnimator needs a VatMesh on its object");
}

// Exactly one of OnEnabled and OnStarted resets the animation, depending on the flag.
void VatAnimator::OnEnabled() {
	if (resetAnimationOnEnable) ResetAnimation();
}

void VatAnimator::OnStarted() {
	if (!resetAnimationOnEnable) ResetAnimation();
}

void VatAnimator::ResetAnimation() {
	done_ = false;
	// The start lies in the future by startDelay, and until then the progress is negative. Looping
	// comes through here too, so the delay repeats before each pass.
	startTime = Clock().gameTime + startDelay;
	Evaluate(0);
}

void VatAnimator::Evaluate(float curveParameter) {
	VatMesh::Properties& properties = mesh->properties;
	properties.currentFrame = animationCurve.At(curveParameter) * frameCount;
	if (colorGradient.isSet()) properties.tint = colorGradient.At(curveParameter);
	// Other shader types leave the mesh's cutout value as it was.
	if (shaderType == ShaderType::Cutout) properties.cutoutValue = dissolveCurve.At(curveParameter);
}

void VatAnimator::OnUpdate() {
	// With 24 frames at 24 fps and speed 1, a pass takes one second, and half a second gives 0.5.
	// frameCount is a divisor and must not be zero.
	const float progress = fps * animationSpeed * static_cast<float>(Clock().gameTime - startTime) / frameCount;
	if (progress <= 1)
		Evaluate(progress);
	else if (loop)
		ResetAnimation();
	else if (!std::exchange(done_, true))
		Evaluate(1);
}

} // namespace critters
