#pragma once

#include "velmora/engine/math/Geometry.h"
#include "velmora/engine/scene/Ref.h"

#include <functional>
#include <vector>

namespace velmora {
class Object;
} // namespace velmora

namespace critters {

class CharacterWalk;

// Where a fighter goes and faces: to its place in the team, in cinematics off or onto the field, and in a battle to the
// target that it chooses here. CharacterWalk decides when to move, and how fast.
class FighterMovement {
public:
	using Callback = std::function<void()>;

	explicit FighterMovement(CharacterWalk& owner) : fighter(owner) {}

	CharacterWalk* targetEnemy() const { return targetEnemy_.get(); }
	// Everybody on the field, of both teams.
	void SetAllCharacters(std::vector<Ref<CharacterWalk>> characters) { allCharacters = std::move(characters); }
	// Chooses a target if there is none, or if another may be closer by now.
	void UpdateTarget();
	void ForceRetarget() { forceRetarget = true; }
	// Makes one step towards the target. Returns true, without a step, if the target is within reach.
	bool ApproachTarget(float reach);

	void MoveToPackPosition();
	void CinematicMovement();
	void Face(float direction);
	// Starts or ends the walking animation.
	void SetWalking(bool walking);

	// Calls onReached once the fighter's x is close to that of the destination.
	void StartTracking(Ref<Object> destination, Callback onReached);
	void ResetTracking();
	// Call in each simulation step.
	void CheckTracking();

private:
	void ChooseTarget();
	void MoveBy(const Vector3& step);
	void EnterField();
	void WalkTowardsTarget(const Vector3& way, float reach);

	CharacterWalk& fighter;
	bool isWalking = true; // the last state given to the animator

	std::vector<Ref<CharacterWalk>> allCharacters;
	Ref<CharacterWalk> targetEnemy_;
	bool forceRetarget = false;
	Vector3 targetRandomOffset;
	float farFromTargetTime = 0;

	bool isTracking = false;
	Ref<Object> destinationGoal;
	Callback onReachedDestination;
	float trackingTimer = 0;
};

} // namespace critters
