#include "game/battle/scene/BodySpacing.h"

#include "game/battle/fighters/CharacterWalk.h"

namespace {

// The ground is seen at a slant, so a body needs more room in depth than in width.
constexpr float DepthFactor = 2.1f;
// Only so much counts in depth: the road is not wider.
constexpr float DeepestReach = 1.5f;
// There is more room along the road than across it, so bodies part sideways: opponents towards their own sides.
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
constexpr float ScreenHalfWidth = 2.05f;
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

	const bool areOpponents = first.fighter->ally() != second.fighter->ally();
	way.x += (areOpponents ? first.fighter->ally() : way.x > 0) ? SideBias : -SideBias;
	const Vector3 push = way.direction() * Vector3{width, 0, depth} * overlap;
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
		const float x = body.place.x + body.offset.x;
		const float overhang = inFight ? std::max(std::abs(x) + body.radius - ScreenHalfWidth, 0.0f) : 0;
		const Vector3 push = body.push - Vector3{std::copysign(overhang, x), 0};
		Vector3 offset = body.offset + (push * Stiffness - body.offset * spring) * std::min(seconds, LongestStep);
		offset.x = WithinLimits(body.place.x, offset.x, -RoadHalfWidth, RoadHalfWidth);
		offset.z = WithinLimits(body.place.z, offset.z, RoadFront, RoadBack);
		if ((offset - body.offset).length() > RestDistance) body.fighter->stance->transform().SetPosition(offset);
	}
	bodies.clear();
}
