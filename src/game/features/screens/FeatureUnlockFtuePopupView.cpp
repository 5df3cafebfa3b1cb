/*
 * Fills the popup that announces a feature and plays its closing animation. Setup sets the icon
 * and the localized texts, while the rays turn from creation on. AnimateIconFlyToPosition fades
 * the content and sends the icon to the target in three stages: pop, flight and shrinking. The
 * flag set at the end is what the view controller waits for before it closes the popup.
 */
#include "game/features/screens/FeatureUnlockFtuePopupView.h"

#include "game/logging/AppLogger.h"
#include "game/ui/widgets/AsyncImage.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/random/Random.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/picture/Screen.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

#include <cmath>
#include <numbers>

namespace critters {

namespace {

// In seconds.
constexpr double ContentFadeTime = 0.3;
constexpr double RaysTurnTime = 24;

constexpr float PopScale = 1.2f;
constexpr float ArrivalScale = 0.3f;
constexpr double FlyingShare = 0.8; // the share of the flight in which the icon moves; in the rest it shrinks away
constexpr float DeviationUnit = 0.1f;

// A point on a circle of the given radius in the screen plane. Only the direction is random; the
// distance is always the full length.
Vector3 RandomOffset(RandomEngine& random, float length) {
	const float angle = random.Range(0.0f, 2 * std::numbers::pi_v<float>);
	return {std::cos(angle) * length, std::sin(angle) * length, 0};
}

} // namespace

void FeatureUnlockFtuePopupView::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	m("featureIcon", featureIcon)("featureNameText", featureNameText)("featureDescriptionText", featureDescriptionText);
	m("popupContentGroup", popupContentGroup)("rays", rays);
	m("flyDelay", flyDelay)("flyDuration", flyDuration)("flyDeviation", flyDeviation)("flyRadius", flyRadius);
}

void FeatureUnlockFtuePopupView::OnCreated() {
	BaseAnimatedPopupView::OnCreated();
	// Linear easing keeps the speed even where one loop meets the next: 360 degrees in 24 seconds
	// is 15 degrees a second.
	TurnTo(*rays, {0, 0, -360}, RaysTurnTime, Turn::Full).SetEasing(Easing::Linear).SetLoops(-1);
}

void FeatureUnlockFtuePopupView::Setup(
	std::shared_ptr<IAsyncSpriteProvider> iconProvider, std::string_view nameKey, std::string_view descriptionKey) {
	featureIcon->SetProvider(std::move(iconProvider));
	Localizer::ApplyLocalization(featureNameText, nameKey);
	Localizer::ApplyLocalization(featureDescriptionText, descriptionKey);
}

void FeatureUnlockFtuePopupView::AnimateIconFlyToPosition(const Vector3& target) {
	// Input goes off first, so the player cannot press anything while the icon is under way.
	SetInteractable(false);
	FadeTo(*popupContentGroup, 0, ContentFadeTime);

	RandomEngine random; // separate, to keep the game's own random sequence reproducible
	Object& icon = featureIcon->object();
	// With the default flyRadius of 0.06 and a screen 1000 wide, the icon pops 60 units away from
	// its place.
	const Vector3 pop = icon.transform().worldPosition() + RandomOffset(random, Screen::width() * flyRadius);
	// The path bends through a point beside the middle of the straight line. With the default
	// flyDeviation, that point lies 1000 * 0.1 * 0.65 = 65 units off on a screen 1000 wide.
	const Vector3 bend = (pop + target) * 0.5f + RandomOffset(random, Screen::width() * DeviationUnit * flyDeviation);
	const double flyingTime = flyDuration * FlyingShare;
	// With the default times, the pop takes 0.3 s, the flight 0.8 * 0.8 = 0.64 s and the shrinking
	// the remaining 0.16 s, about 1.1 s in all.
	Sequence()
		.Append(ScaleTo(icon, PopScale, flyDelay).SetEasing(Easing::OutBounce))
		.Join(MoveWorldTo(icon, pop, flyDelay))
		.Append(MoveAlong(icon, {bend, target}, flyingTime).SetEasing(Easing::OutCubic))
		.Join(ScaleTo(icon, ArrivalScale, flyingTime).SetEasing(Easing::OutCubic))
		.Append(ScaleTo(icon, 0, flyDuration - flyingTime).SetEasing(Easing::InOutBack))
		.AppendCallback(WhileAlive(this, [this] {
			AppLogger::Debug("[FeatureUnlockFtuePopupView] Icon fly completed");
			iconFlyCompleted_ = true;
		}));
}

} // namespace critters
