/*
 * Moves the shine of images from location 1 to 0. The shared loop writes only globalLocation,
 * which each shining instance copies to its images in OnUpdate, unless its own single sweep is
 * running. SetupGlobalSequence must have run for the shared value to move.
 */
#include "game/ui/effects/ShinyMotionController.h"

#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

namespace {

constexpr double PauseTime = 4; // seconds
constexpr double SweepTime = 1;

// All instances share one tween. Each run of the game sets it up again.
Tween globalSequence;
float globalLocation = 1;

Tween Sweep(Ref<Entity> target, std::function<void(const float&)> set) {
	return TweenValue<float>(target, [] { return 1.0f; }, std::move(set), 0, SweepTime).SetEasing(Easing::InOutSine);
}

} // namespace

void ShinyMotionController::List(Members& m) { m("shinyEffects", shinyEffects)("autoStart", autoStart); }

void ShinyMotionController::ResetStatics() {
	std::exchange(globalSequence, {}).Kill();
	globalLocation = 1;
}

void ShinyMotionController::SetupGlobalSequence() {
	ResetStatics();
	const Tween sweep = Sweep(nullptr, [](float location) { globalLocation = location; });
	// One cycle takes 5 seconds: 4 of pause and 1 of sweep.
	globalSequence = Sequence().AppendPause(PauseTime).Append(sweep).SetLoops(-1);
}

void ShinyMotionController::OnUpdate() {
	if (isShining() && !oneShot.isActive()) SetLocation(globalLocation);
}

void ShinyMotionController::StopShiny() {
	shining = false;
	// OnUpdate no longer writes after this, so the images need their resting location now.
	SetLocation(0);
}

void ShinyMotionController::ShineOnce() {
	// Ends a sweep that is still running, so that two never write to the same images.
	oneShot.CompleteAndKill();
	SetLocation(1);
	oneShot = Sweep(this, [this](float location) { SetLocation(location); });
}

void ShinyMotionController::SetLocation(float location) {
	for (const Ref<Image>& image : shinyEffects) {
		if (image) image->SetShineLocation(location);
	}
}

} // namespace critters
