/*
 * Animates the progress bar and the critter that moves along it. Two animations run independently:
 * one scales the whole view in and out, the other moves the slider, the marker and the fill color.
 * Each is killed before its successor starts, so that two tweens don't compete for the same
 * property.
 */
#include "game/campaign/screens/progress/AreaProgressView.h"

#include "game/campaign/StageProgress.h"
#include "game/icons/IAsyncSpriteProvider.h"
#include "game/ui/widgets/AsyncImage.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/ui/Slider.h"

namespace critters {

namespace {

constexpr float FullProgress = StageProgress::Full;
constexpr double ShowTime = 0.4;
constexpr double HideTime = 0.2;
constexpr double SlideTime = 0.5;
constexpr double WalkTime = 0.4;
constexpr Vector3 HopStrength{1, 1, 1};
constexpr int HopVibrato = 1;
constexpr float HopElasticity = 0.5f;
constexpr double FlashTime = 0.1;
constexpr Color SetbackColor{1, 0, 0, 1};

} // namespace

void AreaProgressView::List(Members& m) {
	m("progressFillImage", progressFillImage)("critterImage", critterImage)("critterOutlineImage", critterOutlineImage);
	m("progressSlider", progressSlider)("critterHolder", critterHolder);
	m("startPositionReference", startPositionReference)("endPositionReference", endPositionReference);
}

// The fill color is taken here, before a flash can change it. Reading it later could pick up a
// tint that is partly red.
void AreaProgressView::OnCreated() {
	originalColor = progressFillImage->tint();
	progressSlider->SetLimits(0, FullProgress);
}

// Stops both animations, since they act on objects of this view.
void AreaProgressView::OnDestroyed() {
	presentationTween.Kill();
	motionSequence.Kill();
}

// Kills a running Hide first, because both scale the same object. The progress animation
// continues.
void AreaProgressView::Show() {
	presentationTween.Kill();
	presentationTween = ScaleTo(object(), 1, ShowTime).SetEasing(Easing::OutBack);
}

void AreaProgressView::Hide() {
	presentationTween.Kill();
	presentationTween = ScaleTo(object(), 0, HideTime).SetEasing(Easing::InBack);
}

void AreaProgressView::SetSpriteProvider(const std::shared_ptr<IAsyncSpriteProvider>& provider) {
	critterImage->SetProvider(provider);
	critterOutlineImage->SetProvider(provider);
}

// Not a coroutine itself: the animation is set up and the stage is remembered before the caller
// receives the task, even if it doesn't await it.
Task<> AreaProgressView::SetProgress(
	std::int32_t newProgress, const AreaIndex& stageToPresent, CancellationToken cancellation) {
	// Must precede the resets below, or the old animation could overwrite them.
	motionSequence.Kill();
	// Restores what an interrupted animation may have left behind.
	critterHolder->transform().SetScale(1);
	progressFillImage->SetTint(originalColor);

	const auto progress = static_cast<float>(newProgress);
	Sequence motion;
	motion.Append(SlideTo(*progressSlider, progress, SlideTime));
	motion.Join(Punch(*critterHolder, Property::Scale, HopStrength, SlideTime, HopVibrato, HopElasticity));
	// The marker arrives slightly before the bar, after 0.4 instead of 0.5 seconds.
	motion.Join(MoveTo(*critterHolder, Axis::X, MarkerPosition(progress), WalkTime));
	// Compares with the value that the slider shows now. A drop from 60 to 40 in the same stage
	// flashes, but a drop to 0 with another stage does not. On the first call presentedStage is
	// empty, so nothing flashes.
	if (progress < progressSlider->value() && stageToPresent == presentedStage) {
		motion.Join(ColorTo(*progressFillImage, SetbackColor, FlashTime));
		motion.Append(ColorTo(*progressFillImage, originalColor, FlashTime));
	}
	presentedStage = stageToPresent;
	motionSequence = motion;
	return motion.Wait(std::move(cancellation));
}

// Interpolates between the two references. With x from 100 to 500, a quarter of the full progress
// gives 200. Values outside the range are clamped to the ends.
float AreaProgressView::MarkerPosition(float progress) const {
	return std::lerp(startPositionReference->transform().position().x, endPositionReference->transform().position().x,
		std::clamp(progress / FullProgress, 0.0f, 1.0f));
}

} // namespace critters
