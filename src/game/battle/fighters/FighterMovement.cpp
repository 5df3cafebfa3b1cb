#include "game/battle/fighters/FighterMovement.h"

#include "game/battle/fighters/BattleFormulas.h"
#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/fighters/FighterAnimation.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/battle/simulation/Steering.h"
#include "velmora/base/random/Random.h"
#include "velmora/engine/motion/Animator.h"

#include <numbers>

namespace critters {

namespace {

// The field ends at this distance from its centre. A fighter outside first moves back in; enemies arrive from there at
// higher speed.
constexpr float FieldEdge = 1.5f;
constexpr float SpeedFromLeftEdge = 2;
constexpr float SpeedFromRightEdge = 4;
// The largest angle at which a fighter approaches its target, in degrees from its own team's side.
constexpr float MaxFlankAngle = 60;
// After walking for this time, the fighter checks whether another target is closer.
constexpr float RetargetSeconds = 0.2f;
// If the fighter has walked for this time, arriving uses up its Dash.
constexpr float ArrivalSeconds = 0.1f;
constexpr float MinTurningStep = 0.001f;

// Fighters with the same target offset their pictures into different quarters around it. The number of attackers
// selects the quarter.
constexpr std::array<int, 4> Quarters{0, 2, 1, 3};
constexpr float InnerOffset = 0.1f;
constexpr float OuterOffset = 0.2f;

constexpr float TrackingStep = 0.1f;
constexpr float DistanceThreshold = 1.5f;
constexpr float MoveInPace = 10;
constexpr float MoveOutPace = 2;

constexpr Vector3 Up{0, 1, 0};

float StepTime() { return GameplaySimulator::tickDeltaTime(); }

} // namespace

void FighterMovement::UpdateTarget() {
	if (!IsAlive(targetEnemy_) || forceRetarget)
		ChooseTarget();
	else if (farFromTargetTime > RetargetSeconds)
		forceRetarget = true;

	const bool confusionEnded = targetEnemy_ && targetEnemy_->ally() == fighter.ally() &&
		!fighter.Has(CharacterStat::Confusion);
	if (confusionEnded) forceRetarget = true;
}

void FighterMovement::ChooseTarget() {
	const bool targetsAllies = fighter.Has(CharacterStat::Confusion) ? fighter.ally() : !fighter.ally();
	const Vector3 here = fighter.position();
	CharacterWalk* nearest = nullptr;
	float nearestDistance = 0;
	for (const Ref<CharacterWalk>& other : allCharacters) {
		if (!IsAlive(other) || other.get() == &fighter || other->ally() != targetsAllies) continue;
		const float distance = (other->position() - here).length();
		if (nearest && distance >= nearestDistance) continue;
		nearest = other.get();
		nearestDistance = distance;
	}
	targetEnemy_ = nearest;
	forceRetarget = false;
	if (!nearest) return;

	const auto attackers = static_cast<std::size_t>(std::ranges::count_if(allCharacters,
		[nearest](const Ref<CharacterWalk>& other) { return other && other->targetEnemy() == nearest; }));
	const auto quarter = static_cast<float>(attackers < Quarters.size() ? Quarters[attackers] : Random::Range(0, 4));
	constexpr float quarterTurn = std::numbers::pi_v<float> / 2;
	const Vector2 offset = BattleFormulas::RandomAnnulus(
		InnerOffset, OuterOffset, quarter * quarterTurn, (quarter + 1) * quarterTurn);
	targetRandomOffset = {offset.x, 0, offset.y};
}

bool FighterMovement::ApproachTarget(float reach) {
	const Vector3 here = fighter.position();
	if (std::abs(here.x) >= FieldEdge) {
		EnterField();
		return false;
	}
	const Vector3 way = targetEnemy_->position() - here;
	if (way.length() > reach) {
		WalkTowardsTarget(way, reach);
		return false;
	}
	if (farFromTargetTime > ArrivalSeconds) fighter.UpdateSpeed();
	farFromTargetTime = 0;
	Face(way.x);
	SetWalking(false);
	return true;
}

void FighterMovement::EnterField() {
	const float x = fighter.position().x;
	Face(-x);
	SetWalking(true);
	// Limited, so that a long frame cannot carry the fighter across the whole field.
	const float pace = x < 0 ? SpeedFromLeftEdge : SpeedFromRightEdge;
	MoveBy({std::copysign(std::min(pace * StepTime(), std::abs(x)), -x), 0});
}

// Walks straight to the target if that is on the fighter's own side of it, otherwise around it to the nearest point
// there.
void FighterMovement::WalkTowardsTarget(const Vector3& way, float reach) {
	SetWalking(true);
	const Vector3 side{fighter.ally() ? -1.0f : 1.0f, 0};
	const float angle = SignedAngle(side, -way, Up);
	const bool goesRound = std::abs(angle) > MaxFlankAngle;
	const Vector3 toGoal = goesRound ? way + Quaternion::About(Up, std::copysign(MaxFlankAngle, angle)) * side * reach
									 : way;

	// Limited, so that a long frame cannot carry the fighter past its target.
	const float stride = std::min(fighter.speed * StepTime(), way.length() - reach / 2);
	const Vector3 step = OnGround(toGoal.direction() * stride);
	MoveBy(step);
	if (std::abs(step.x) > MinTurningStep) Face(step.x);

	Transform& body = fighter.characterSpriteParent->transform();
	body.SetPosition(MoveTowards(body.position(), targetRandomOffset, stride));
	farFromTargetTime += StepTime();
}

void FighterMovement::MoveBy(const Vector3& step) {
	fighter.object().transform().SetWorldPosition(fighter.position() + step);
}

void FighterMovement::MoveToPackPosition() {
	for (Transform* transform : {&fighter.object().transform(), &fighter.characterSpriteParent->transform()}) {
		if (transform->position() != Vector3())
			transform->SetPosition(MoveTowards(transform->position(), {}, fighter.speed * StepTime()));
	}
}

void FighterMovement::CinematicMovement() {
	const float speed = fighter.speed;
	if (fighter.cinematicMode == CinematicMode::MoveIn)
		fighter.object().transform().SetWorldPosition(
			MoveTowards(fighter.position(), {}, speed * MoveInPace * StepTime()));
	else if (fighter.cinematicMode == CinematicMode::MoveOut)
		MoveBy({(fighter.ally() ? speed : -speed) * MoveOutPace * StepTime(), 0});
}

void FighterMovement::Face(float direction) {
	Transform& body = fighter.characterSpriteParent->transform();
	Vector3 scale = body.scale();
	if ((scale.x > 0) == (direction > 0)) return;
	scale.x = -scale.x;
	body.SetScale(scale);
}

void FighterMovement::SetWalking(bool walking) {
	if (std::exchange(isWalking, walking) != walking)
		fighter.animator->SetInteger(FighterAnimation::State, walking ? 1 : 0);
}

void FighterMovement::StartTracking(Ref<Object> destination, Callback onReached) {
	destinationGoal = destination;
	onReachedDestination = std::move(onReached);
	isTracking = true;
}

void FighterMovement::ResetTracking() {
	destinationGoal = nullptr;
	onReachedDestination = nullptr;
	isTracking = false;
}

void FighterMovement::CheckTracking() {
	if (!isTracking) return;
	trackingTimer += StepTime();
	if (trackingTimer < TrackingStep) return;
	trackingTimer = 0;
	if (!destinationGoal) return ResetTracking();
	if (std::abs(destinationGoal->transform().worldPosition().x - fighter.position().x) > DistanceThreshold) return;
	const Callback onReached = onReachedDestination;
	ResetTracking();
	if (onReached) onReached();
}

} // namespace critters
