// One simulation step of a fighter: choosing a target, moving, and using skills.

#include "base/random/Random.h"
#include "base/text/Numbers.h"
#include "game/battle/feedback/SkillText.h"
#include "game/battle/fighters/BattleFormulas.h"
#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/fighters/FighterServices.h"
#include "game/battle/scene/CharacterPack.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/battle/simulation/Steering.h"
#include "game/battle/skills/SkillExecution.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/events/SkillPerformedEvent.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/NewSkillHandler.h"

#include <numbers>

namespace critters {

namespace {

// The field ends at this distance from its centre. A fighter outside first moves back in; enemies arrive from there at
// higher speed.
constexpr float FieldEdge = 1.5f;
constexpr float SpeedFromLeftEdge = 2;
constexpr float SpeedFromRightEdge = 4;
constexpr float MinReach = 0.2f;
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
// Compared with the difference in x alone, so depth does not count when a tracked destination is
// reached.
constexpr float DistanceThreshold = 1.5f;
constexpr float MoveInPace = 10;
constexpr float MoveOutPace = 2;

constexpr Vector3 Up{0, 1, 0};

float StepTime() { return GameplaySimulator::tickDeltaTime(); }

} // namespace

// Runs one tick. Callbacks, the running skill, damage text and battle flags come before the check
// for dead or disabled fighters, so they still advance for those. Tracking, cooldowns and
// cinematic or pack movement follow in any game state, while targeting and attacking need a
// running battle.
void CharacterWalk::Simulate() {
	if (characterState_ == CharacterState::Dismissed || !characterHandler_) return;
	const float stepTime = StepTime();
	delayedCallbackSequences.Execute(stepTime);
	if (skillExecution) skillExecution->Tick();
	DetatchDamageText(stepTime);
	// Counts down before the stun check, so a stun does not hold up the global cooldown, although
	// it stops the cooldowns of the single skills in HandleCooldowns.
	globalCooldown -= stepTime;
	// Copied before this tick's movement, so it trails a picture moved by Approach or
	// MoveToPackPosition by one tick.
	positionVfxParent->transform().SetPosition(characterSpriteParent->transform().position());
	SwitchBattleState();
	if (dead_ || disabled_ || skipped) return;

	CheckTracking();
	const bool stunned = Has(CharacterStat::Stun);
	if (!stunned) HandleCooldowns();
	CinematicMovement();
	if (!stunned && characterState_ == CharacterState::Walking) MoveToPackPosition();
	if (gameState != GameState::Battle || !exists()) return;

	UpdateTarget();
	if (stunned)
		SetWalking(false);
	else
		MoveAndAttack({});
	TriggerUpdateEffects();
}

// Each exchange clears its flag as it reads it, so a change is handled once. If both flags are
// set, the start is handled in this tick and the finish in the next.
void CharacterWalk::SwitchBattleState() {
	if (std::exchange(battleJustStarted, false)) {
		characterState_ = CharacterState::BattleIdle;
		SetWalking(false);
		CheckBattleStart();
	} else if (std::exchange(battleJustFinished, false)) {
		characterState_ = CharacterState::Walking;
		SetWalking(true);
		// The last attack may have turned the fighter around.
		if (!dead_ && !skipped) RefreshSize();
	}
}

void CharacterWalk::MoveBy(const Vector3& step) { object().transform().SetWorldPosition(position() + step); }

// MoveIn heads for the world origin and stops there. MoveOut has no end of its own: allies leave
// towards positive x and enemies towards negative x until cinematicMode changes.
void CharacterWalk::CinematicMovement() {
	if (cinematicMode == CinematicMode::MoveIn)
		object().transform().SetWorldPosition(MoveTowards(position(), {}, speed * MoveInPace * StepTime()));
	else if (cinematicMode == CinematicMode::MoveOut)
		MoveBy({(ally() ? speed : -speed) * MoveOutPace * StepTime(), 0});
}

// Moves the fighter and its picture back to zero separately, because Approach shifts the picture
// by targetRandomOffset on top of the fighter's own movement.
void CharacterWalk::MoveToPackPosition() {
	for (Transform* transform : {&object().transform(), &characterSpriteParent->transform()}) {
		if (transform->position() != Vector3())
			transform->SetPosition(MoveTowards(transform->position(), {}, speed * StepTime()));
	}
}

void CharacterWalk::StartTracking(Ref<Object> destination, Callback onReached) {
	destinationGoal = destination;
	onReachedDestination = std::move(onReached);
	isTracking = true;
}

void CharacterWalk::ResetTracking() {
	destinationGoal = nullptr;
	onReachedDestination = nullptr;
	isTracking = false;
}

// Tests the distance only once per TrackingStep of accumulated time. If the destination has gone,
// tracking ends without calling the callback.
void CharacterWalk::CheckTracking() {
	if (!isTracking) return;
	trackingTimer += StepTime();
	if (trackingTimer < TrackingStep) return;
	trackingTimer = 0;
	if (!destinationGoal) return ResetTracking();
	if (std::abs(destinationGoal->transform().worldPosition().x - position().x) > DistanceThreshold) return;
	// Copied first because ResetTracking clears the member. Resetting before the call also lets
	// the callback start new tracking that is not wiped afterwards.
	const Callback onReached = onReachedDestination;
	ResetTracking();
	if (onReached) onReached();
}

// A living target is not replaced at once: the flag set here makes the next tick choose again. A
// dead or absent target is replaced in the same tick.
void CharacterWalk::UpdateTarget() {
	if (!IsAlive(targetEnemy_) || forceRetarget)
		ChooseTarget();
	else if (farFromTargetTime > RetargetSeconds)
		forceRetarget = true;

	// A target on the fighter's own side is valid only during Confusion, so it is given up once
	// that stat is gone.
	const bool confusionEnded = targetEnemy_ && targetEnemy_->ally() == ally() && !Has(CharacterStat::Confusion);
	if (confusionEnded) forceRetarget = true;
}

// Picks the nearest living fighter on the targeted side. At equal distance the earlier one in
// allCharacters wins, and with no candidate the target becomes null.
void CharacterWalk::ChooseTarget() {
	// Compared with ally() of each candidate. A confused ally gets true and so looks among allies;
	// a confused enemy gets false and looks among enemies.
	const bool targetsAllies = Has(CharacterStat::Confusion) ? ally() : !ally();
	const Vector3 here = position();
	CharacterWalk* nearest = nullptr;
	float nearestDistance = 0;
	for (const Ref<CharacterWalk>& other : allCharacters) {
		if (!IsAlive(other) || other.get() == this || other->ally() != targetsAllies) continue;
		const float distance = (other->position() - here).length();
		if (nearest && distance >= nearestDistance) continue;
		nearest = other.get();
		nearestDistance = distance;
	}
	// Set before the count below, so that this fighter can be counted among the attackers of its
	// new target.
	targetEnemy_ = nearest;
	forceRetarget = false;
	if (!nearest) return;

	const auto attackers = static_cast<std::size_t>(std::ranges::count_if(allCharacters,
		[nearest](const Ref<CharacterWalk>& other) { return other && other->targetEnemy() == nearest; }));
	// A count of 1 selects quarter 2, the angles from pi to 1.5 pi; 2 selects quarter 1 and 3
	// selects quarter 3. From 4 on, the table has no entry and the quarter is random.
	const auto quarter = static_cast<float>(attackers < Quarters.size() ? Quarters[attackers] : Random::Range(0, 4));
	constexpr float quarterTurn = std::numbers::pi_v<float> / 2;
	const Vector2 offset = BattleFormulas::RandomAnnulus(
		InnerOffset, OuterOffset, quarter * quarterTurn, (quarter + 1) * quarterTurn);
	targetRandomOffset = {offset.x, 0, offset.y};
}

// Returns the shortest range among the active skills.
float CharacterWalk::CollectActiveSkills() {
	activeSkills.clear();
	// Stays at the maximum if no skill qualifies. MoveAndAttack therefore tests activeSkills for
	// being empty before it uses the reach.
	float reach = std::numeric_limits<float>::max();
	for (const Skill& skill : characterHandler_->skills()) {
		if (!skill || skill->range() <= 0 || !skill->isPurchased() || skill->information().isPassive()) continue;
		activeSkills.push_back(skill);
		reach = std::min(reach, skill->range());
	}
	// A shortest range of 0.05 becomes 0.2, which keeps the stopping distance in Approach from
	// shrinking to almost nothing.
	return std::max(reach, MinReach);
}

// Refreshes activeSkills, then does one thing per tick: stand still, return to the field,
// approach, or attack. The shortest range decides when to stop, so every active skill is in range
// on arrival.
void CharacterWalk::MoveAndAttack(const Callback& onHitCallback) {
	const float reach = CollectActiveSkills();
	if (!targetEnemy_ || activeSkills.empty() || Has(CharacterStat::Sleep)) return SetWalking(false);

	const Vector3 here = position();
	if (std::abs(here.x) >= FieldEdge) {
		Face(-here.x);
		SetWalking(true);
		// Limited, so that a long frame cannot carry the fighter across the whole field.
		const float pace = here.x < 0 ? SpeedFromLeftEdge : SpeedFromRightEdge;
		// At x = -1.6 with a tick of 0.1 seconds, the step is +0.2 and ends at -1.4, inside the
		// field. The limit is the distance to x = 0.
		return MoveBy({std::copysign(std::min(pace * StepTime(), std::abs(here.x)), -here.x), 0});
	}

	const Vector3 way = targetEnemy_->position() - here;
	if (way.length() > reach) return Approach(way, reach);

	// Must come before farFromTargetTime is reset below, since that time tells an arrival from a
	// fighter that was already in place.
	if (farFromTargetTime > ArrivalSeconds) UpdateSpeed();
	Face(way.x);
	SetWalking(false);
	// Using a skill starts the global cooldown, and while that is positive UseSkill refuses the
	// rest. Earlier skills in the list thus take precedence when several are ready.
	for (const Skill& skill : activeSkills) UseSkill(skill, onHitCallback, false);
	farFromTargetTime = 0;
}

// Walks straight to the target if that is on the fighter's own side of it, otherwise around it to the nearest point
// there.
void CharacterWalk::Approach(const Vector3& way, float reach) {
	SetWalking(true);
	const Vector3 side{ally() ? -1.0f : 1.0f, 0};
	// The angle is measured at the target, between the fighter's own side and the direction in
	// which the fighter now stands. Its sign tells which way round is shorter.
	const float angle = SignedAngle(side, -way, Up);
	const bool goesRound = std::abs(angle) > MaxFlankAngle;
	// For an ally one unit to the right of its target with reach 0.4, the angle is 180 degrees.
	// The goal is then the point 60 degrees off the left side, about 1.2 to the left and 0.35 in
	// depth from the fighter.
	const Vector3 toGoal = goesRound ? way + Quaternion::About(Up, std::copysign(MaxFlankAngle, angle)) * side * reach
									 : way;

	// Limited, so that a long frame cannot carry the fighter past its target.
	const float stride = std::min(speed * StepTime(), way.length() - reach / 2);
	// The stride is positive because MoveAndAttack calls this only when the distance exceeds
	// reach. At distance 0.5 and reach 0.4 it is at most 0.3.
	const Vector3 step = OnGround(toGoal.direction() * stride);
	MoveBy(step);
	// A step almost purely in depth would otherwise flip the picture back and forth.
	if (std::abs(step.x) > MinTurningStep) Face(step.x);

	Transform& body = characterSpriteParent->transform();
	body.SetPosition(MoveTowards(body.position(), targetRandomOffset, stride));
	// Read by UpdateTarget to look for a closer target and by MoveAndAttack to recognise an
	// arrival.
	farFromTargetTime += StepTime();
}

// Haste doubles the rate and Slow halves it, so both together give 1. Enrage then multiplies the
// result: with 0.1 per stack, three stacks give 1.3.
void CharacterWalk::HandleCooldowns() {
	if (!services) return;
	float factor = Has(CharacterStat::Haste) ? 2 : 1;
	if (Has(CharacterStat::Slow)) factor /= 2;
	if (Has(CharacterStat::Enrage))
		factor *= 1 + services->economy.GetEnrageCooldownReductionPerStack() * BattleStat(CharacterStat::Enrage);
	for (const Skill& skill : characterHandler_->skills()) {
		if (skill && skill->isPurchased()) ApplyCooldownOnSkill(*skill, factor);
	}
}

// The timer may fall below zero; UseSkill treats zero or less as ready.
void CharacterWalk::ApplyCooldownOnSkill(NewSkillHandler& skill, float cooldownFactor) {
	skill.cooldownTimer -= StepTime() * cooldownFactor;
}

void CharacterWalk::SetSkillOnCooldown(NewSkillHandler& skill) {
	const CharacterSkillInformation& information = skill.information();
	const float multiplier = SideMultiplier(information.bossCooldownMultiplier, information.enemyCooldownMultiplier);
	const float minimum = services && !information.isPassive() ? services->economy.GetSkillMinCooldown() : 0;
	skill.SetOnCooldown(multiplier, 1 - characterHandler_->CooldownMultiplier(), minimum);
}

// Passive skills are always reset. Skills that start charged are reset only at the start of a
// battle and otherwise get a normal cooldown.
void CharacterWalk::SetSkillsToCooldown(bool battleStart) {
	for (const Skill& skill : characterHandler_->skills()) {
		if (!skill) continue;
		if ((battleStart && skill->information().startCharged()) || skill->information().isPassive())
			skill->ResetCooldown();
		else
			SetSkillOnCooldown(*skill);
	}
}

// forceUse skips both cooldown checks but not the one for a dismissed fighter. A forced use still
// starts both cooldowns.
void CharacterWalk::UseSkill(const Skill& skill, const Callback& onHitCallback, bool forceUse) {
	if (characterState_ == CharacterState::Dismissed) return;
	if (!forceUse && (skill->cooldownTimer > 0 || globalCooldown > 0)) return;
	globalCooldown = services ? services->economy.GetSkillGlobalCooldown() : 1;
	// Set before the skill is scheduled, because its callbacks may already run inside that call
	// and EndAttack only leaves BattleAttack.
	characterState_ = CharacterState::BattleAttack;
	ScheduleSkill(skill, 0, onHitCallback);
	SetSkillOnCooldown(*skill);
	if (allyPack) allyPack->onCharacterUsedSkill.Set(this);
}

void CharacterWalk::ScheduleSkill(const Skill& attack, float delay, const Callback& onHitCallback) {
	if (delay <= 0) {
		if (IsAlive(targetEnemy_)) PerformSkill(attack, onHitCallback);
		return;
	}
	// The timeline belongs to this fighter, so `this` is valid when it runs.
	DelayedCallbackSequence sequence(this, nullptr);
	// The skill and callback are captured by copy, since the references passed in may be gone when
	// the delay ends.
	sequence.ScheduleCallback(delay, [this, attack, onHitCallback] { PerformSkill(attack, onHitCallback); });
	delayedCallbackSequences.Add(std::move(sequence));
}

void CharacterWalk::PerformSkill(const Skill& attack, const Callback& onHitCallback) {
	// Returning here, before ConsumeMulticast, spends no charge and announces nothing.
	if (!skillExecution) return;
	// Confusion swaps the two packs for this skill, in line with the choice of side in
	// ChooseTarget.
	const bool confused = Has(CharacterStat::Confusion);
	const Ref<CharacterPack> allies = confused ? enemyPack : allyPack;
	const bool multicast = ConsumeMulticast();
	AnnounceSkill(attack, allies.get(), multicast, false);

	// The callbacks may run after this fighter is gone, so they hold a Ref and test it before each
	// use. The hit callback tests twice because the calls in between could remove the fighter.
	const Ref<CharacterWalk> self = this;
	skillExecution->PerformSkill({.skill = attack,
		.target = targetEnemy_,
		.allies = allies,
		.opponents = confused ? allyPack : enemyPack,
		.hitCallback =
			[self, attack, onHitCallback](CharacterWalk& target) {
				if (onHitCallback) onHitCallback();
				if (self) self->ApplySkill(*attack, target, false);
				if (self) self->EndAttack();
			},
		.cancelCallback =
			[self] {
				if (self) self->EndAttack();
			},
		.hasMulticast = multicast});
}

// Changes nothing unless an attack is in progress, so a late callback cannot overwrite Walking or
// Dismissed.
void CharacterWalk::EndAttack() {
	if (characterState_ == CharacterState::BattleAttack) characterState_ = CharacterState::BattleIdle;
}

void CharacterWalk::AnnounceSkill(
	const Skill& skill, const CharacterPack* slotsOf, bool isMulticast, bool isPassive) const {
	// Enemies, and fighters without a pack, are reported with index -1.
	const int partyIndex = ally() && slotsOf ? slotsOf->GetCharacterIndex(*this) : -1;
	SkillPerformedEvent::Trigger(
		SkillPerformed{skill, {!ally(), partyIndex, characterHandler_->uniqueId(), isMulticast, isPassive}});
}

bool CharacterWalk::ConsumeMulticast() {
	const float charges = BattleStat(CharacterStat::Multicast);
	if (charges <= 0) return false;
	UpdateStat(CharacterStat::Multicast, -1);
	// Shows the charges held before this use: with 3 charges the text gets 3, although 2 remain.
	ShowWord().SetupMulticastText(CutToWhole(charges));
	return true;
}

} // namespace critters
