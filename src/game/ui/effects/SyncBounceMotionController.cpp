/*
 * Scales objects on a shared beat: one looping sequence writes bounceScale, and each instance
 * copies it to its transform in OnUpdate. Until SetupGlobalSequence runs, the scale stays 1.
 */
#include "game/ui/effects/SyncBounceMotionController.h"

#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/scene/Object.h"

namespace critters {

namespace {

constexpr float PeakScale = 1.2f;
constexpr double PauseTime = 4; // seconds
constexpr double RiseTime = 0.2;
constexpr double FallTime = 0.3;
constexpr double RestTime = 0.5;

// All instances share one tween. Each run of the game sets it up again.
Tween globalSequence;
float bounceScale = 1;

Tween Scale(float from, float to, double seconds) {
	return TweenValue<float>(nullptr, [from] { return from; }, [](float scale) { bounceScale = scale; }, to, seconds);
}

} // namespace

void SyncBounceMotionController::ResetStatics() {
	std::exchange(globalSequence, {}).Kill();
	bounceScale = 1;
}

void SyncBounceMotionController::SetupGlobalSequence() {
	ResetStatics();
	// A cycle lasts 4 + 0.2 + 0.3 + 0.5 = 5 seconds.
	Sequence bounce;
	bounce.AppendPause(PauseTime);
	bounce.Append(Scale(1, PeakScale, RiseTime).SetEasing(Easing::InBack));
	bounce.Append(Scale(PeakScale, 1, FallTime).SetEasing(Easing::OutBounce));
	globalSequence = bounce.AppendPause(RestTime).SetLoops(-1);
}

void SyncBounceMotionController::OnUpdate() {
	Transform& transform = object().transform();
	// Skips the write during the long rests, when the scale is already right.
	if (transform.scale().x != bounceScale) transform.SetScale(bounceScale);
}

void SyncBounceMotionController::OnDisabled() {
	// An object disabled in mid-bounce, say at 1.1, would otherwise keep that size.
	if (exists()) object().transform().SetScale(1);
}

} // namespace critters
