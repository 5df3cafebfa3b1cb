#include "game/battle/scene/BodySpacing.h"

#include "game/battle/fighters/CharacterWalk.h"

namespace {

// The ground is seen at a slant, so a body needs more room in depth than in width.
constexpr float DepthFactor = 1.35f;
// Of a boss, only so much counts in depth: the road is not wider.
constexpr float DeepestReach = 1.1f;
// Opponents that overlap part towards their own sides.
constexpr float SideBias = 0.5f;

// Per second.
constexpr float Stiffness = 9;
constexpr float SpringInFight = 0.5f;
constexpr float SpringOutside = 4;
// Beyond this the relaxation would overshoot.
constexpr float LongestStep = 0.07f;
constexpr float RestDistance = 0.0005f;

// What the screen shows of the road, between the buttons.
constexpr float RoadHalfWidth = 1.75f;
constexpr float RoadFront = 7.95f;
constexpr float RoadBack = 10.3f;

// Whose place is outside the limits is on its way in, and is only kept from straying further.
float WithinLimits(float place, float offset, float low, float high) {
	return std::clamp(offset, std::min(low - place, 0.0f), std::max(high - place, 0.0f));
}

} // namespace

void BodySpacing::Add(CharacterWalk& fighter) {
	// The fallen stay where they lie.
	if (fighter.dead()) return;
	const Vector3 place = fighter.position() + fighter.characterSpriteParent->transform().position();
	bodies.push_back({&fighter, place, fighter.stance->transform().position(), fighter.bodyRadius()});
}

// Both are ellipses on the ground. The smaller one gives way more.
void BodySpacing::PushApart(Body& first, Body& second) {
	const float width = first.radius + second.radius;
	const float depth = std::min(width * DepthFactor, DeepestReach);
	const Vector3 between = (second.place + second.offset) - (first.place + first.offset);
	Vector3 way{between.x / width, 0, between.z / depth};
	const float overlap = 1 - way.length();
	if (!(overlap > 0)) return;

	if (first.fighter->ally() != second.fighter->ally()) way.x += first.fighter->ally() ? SideBias : -SideBias;
	const Vector3 push = (way == Vector3() ? Vector3{0, 0, 1} : way.direction()) * Vector3{width, 0, depth} * overlap;
	const float firstMass = first.radius * first.radius;
	const float firstShare = 1 - firstMass / (firstMass + second.radius * second.radius);
	first.push += push * -firstShare;
	second.push += push * (1 - firstShare);
}

void BodySpacing::Relax(float seconds, bool inFight) {
	for (std::size_t first = 0; inFight && first < bodies.size(); ++first) {
		for (std::size_t second = first + 1; second < bodies.size(); ++second) PushApart(bodies[first], bodies[second]);
	}
	const float spring = inFight ? SpringInFight : SpringOutside;
	for (const Body& body : bodies) {
		Vector3 offset = body.offset + (body.push * Stiffness - body.offset * spring) * std::min(seconds, LongestStep);
		offset.x = WithinLimits(body.place.x, offset.x, -RoadHalfWidth, RoadHalfWidth);
		offset.z = WithinLimits(body.place.z, offset.z, RoadFront, RoadBack);
		if ((offset - body.offset).length() > RestDistance) body.fighter->stance->transform().SetPosition(offset);
	}
	bodies.clear();
}
