/*
 * Moves a skill's projectile once per simulation step towards a point that is computed afresh from
 * the target's present position. While enabled it is registered with the simulator, but it stays
 * still until Setup. Simulate then takes a straight or an arched step, and when that reports
 * arrival, Arrive either sends the projectile on to a second fighter or destroys it and runs the
 * hit callback.
 */
#include "game/battle/skills/Projectile.h"

#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/battle/simulation/Steering.h"
#include "game/battle/skills/SkillEffects.h"
#include "game/events/SoundEvents.h"
#include "game/logging/AppLogger.h"
#include "velmora/base/Exception.h"

namespace critters {

namespace {

constexpr float ArrivalDistance = 0.2f;

} // namespace

void Projectile::List(Members& m) { m("shouldFlipWhenEnemy", shouldFlipWhenEnemy); }
void Projectile::OnEnabled() { GameplaySimulator::RegisterSimulationHandler(this); }
void Projectile::OnDisabled() { GameplaySimulator::UnregisterSimulationHandler(this); }
void Projectile::TriggerDestroy() { object().Destroy(); }

void Projectile::Setup(Flight newFlight) {
	flight = std::move(newFlight);
	// Position and scale are read from the object, which must therefore be placed before Setup.
	origin = object().transform().worldPosition();
	originalScale = object().transform().scale();
	hasSetup = true;
}

void Projectile::Simulate() {
	// Enabling registers the object, possibly before Setup. Without this test the empty target
	// would destroy it at once.
	if (!hasSetup) return;
	if (!flight.target) return TriggerDestroy();
	// With no caster given, anchors that name the caster resolve to the target too.
	const Vector3 aim = SkillEffects::AnchorPosition(nullptr, flight.target.get(), flight.hitVFXAnchor) +
		flight.hitVFXOffset;
	const float reach = flight.speed * GameplaySimulator::tickDeltaTime();
	if (flight.trajectory == Trajectory::Linear ? FlyStraight(aim, reach) : FlyInArc(aim, reach)) Arrive();
}

bool Projectile::FlyStraight(const Vector3& aim, float reach) {
	Transform& transform = object().transform();
	const Vector3 from = transform.worldPosition();
	const Vector3 to = MoveTowards(from, aim, reach);
	// Starts from the original scale, so that flips do not add up over the steps.
	if (shouldFlipWhenEnemy) transform.SetScale(originalScale * Vector3{to.x < from.x ? -1.0f : 1.0f, 1, 1});
	transform.SetWorldPosition(to);
	// A step of zero length, as during a pause, has no direction, so the rotation is kept.
	if (to != from) transform.SetWorldRotation(Quaternion::Between({1, 0, 0}, to - from));
	return (aim - to).length() < ArrivalDistance;
}

bool Projectile::FlyInArc(const Vector3& aim, float reach) {
	Transform& transform = object().transform();
	const Vector3 from = OnGround(transform.worldPosition());
	const Vector3 to = MoveTowards(from, aim, reach);
	const float covered = (to - OnGround(origin)).length();
	const float whole = (aim - OnGround(origin)).length();
	transform.SetScale({to.x < from.x ? -1.0f : 1.0f, 1, 1});
	// The height is a parabola over the distance covered. For an aim on the ground 4 units away,
	// it is 6 above the start after 1 unit, 8 halfway and 0 at the end.
	transform.SetWorldPosition({to.x, 2 * covered * (whole - covered) + origin.y, to.z});
	// For a near target, the height of the aim is a large part of the distance, so the first test alone might never
	// succeed.
	return std::abs(covered - whole) < ArrivalDistance || OnGround(aim - to).length() <= reach;
}

void Projectile::Arrive() {
	if (flight.reflectedTarget) {
		// Clearing the second target makes the next arrival a real hit.
		flight.target = std::exchange(flight.reflectedTarget, nullptr);
		// The flight back needs its own start position; the rest of the first arc would lie below the ground.
		origin = OnGround(object().transform().worldPosition()) + Vector3{0, origin.y, 0};
		return;
	}
	// Comes before the callback, so that an exception from it cannot leave the projectile flying
	// and hitting again.
	TriggerDestroy();
	if (flight.trajectory == Trajectory::Linear) {
		flight.hitCallback();
		return PlayGameplaySoundEvent::Trigger(GameplaySound::Hit);
	}
	try {
		flight.hitCallback();
	} catch (const std::exception&) {
		AppLogger::Exception(Exception("PE: " + flight.skillId, std::current_exception()));
	}
}

} // namespace critters
