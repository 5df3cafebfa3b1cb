#include "game/ui/rewards/RewarderView.h"

#include "game/battle/simulation/GameplaySimulator.h"
#include "game/ui/widgets/Copies.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/random/Random.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/picture/Screen.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

#include <numbers>

namespace critters {

namespace {

constexpr int MaxIdleIcons = 10000;
constexpr float RadiusUnit = Screen::Width * 0.06f;
constexpr float DeviationUnit = Screen::Width * 0.1f;
constexpr double FlightShare = 0.8; // of the duration; the icon shrinks during the rest
constexpr float LandingScale = 0.7f;

Vector3 RandomDirection() {
	RandomEngine random; // separate, to keep the game's own random sequence reproducible
	const float angle = random.Range(0.0f, 2 * std::numbers::pi_v<float>);
	return {std::cos(angle), std::sin(angle)};
}

} // namespace

void RewarderView::List(Members& m) { m("rewardImageTemplate", rewardImageTemplate); }

void RewarderView::OnCreated() {
	imagePool = Make<ObjectPool>(
		[this]() -> Object& { return AddCopy(*rewardImageTemplate, object()).object(); }, MaxIdleIcons);
}

void RewarderView::PresentSingleUnitMotion(
	std::shared_ptr<IAsyncSpriteProvider> sprite, std::int64_t amount, const Flight& flight) {
	Object& icon = imagePool->Get();
	icon.transform().SetScale(0);
	icon.transform().SetWorldPosition(flight.origin);
	RewardImage& image = *icon.Find<RewardImage>();
	image.SetSpriteHandler(std::move(sprite));
	image.SetAmount(amount);

	const Vector3 spread = flight.origin + RandomDirection() * (RadiusUnit * flight.radius);
	const Vector3 bend = RandomDirection() * (DeviationUnit * flight.deviation);
	const double duration = GameplaySimulator::ToGameplayTime(static_cast<float>(flight.duration));

	Sequence appearance;
	appearance.Append(ScaleTo(icon, 1, flight.delay).SetEasing(Easing::OutBounce));
	appearance.Join(MoveWorldTo(icon, spread, flight.delay));
	// Until now the wallet bar may still have been making room for more currencies.
	appearance.WhenCompleted(WhileAlive(this, [=, this, shown = Ref<Object>(&icon), target = flight.target] {
		if (shown) FlyAndLand(*shown, target(), bend, duration);
	}));
}

void RewarderView::FlyAndLand(Object& icon, const Vector3& target, const Vector3& bend, double duration) {
	const Vector3 halfway = Lerp(icon.transform().worldPosition(), target, 0.5f) + bend;
	const double flightTime = duration * FlightShare;

	Sequence motion;
	motion.Append(MoveAlong(icon, {halfway, target}, flightTime).SetEasing(Easing::OutCubic));
	motion.Join(ScaleTo(icon, LandingScale, flightTime).SetEasing(Easing::OutCubic));
	motion.Append(ScaleTo(icon, 0, duration - flightTime).SetEasing(Easing::InOutBack));
	motion.WhenCompleted(WhileAlive(this, [this, landed = Ref<Object>(&icon)] {
		if (landed) imagePool->Release(*landed);
	}));
}

} // namespace critters
