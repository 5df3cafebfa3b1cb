#include "game/battle/scene/BodySpacing.h"

#include "game/battle/fighters/CharacterWalk.h"

namespace critters {

namespace {

// The camera looks down at an angle: moving back by this distance appears like moving up by 1.
constexpr float DepthPerHeight = 2.2f;
// Size of the health bar above a fighter.
constexpr float BarHeight = 0.17f;
constexpr float BarWidth = 0.42f;
constexpr float Gap = 1.12f;
// There is more room along the road than across it, so bodies are pushed mainly sideways, each towards its own team.
constexpr float SideBias = 0.5f;

// Rates per second.
constexpr float Stiffness = 16;
constexpr float SpringInFight = 0.5f;
constexpr float SpringOutside = 4;
// A longer step would make the spring overshoot.
constexpr float MaxStepSeconds = 1.0f / 60;
constexpr int MaxSteps = 4;
constexpr float RestDistance = 0.0005f;

// The visible part of the road. Buttons cover its two front corners.
constexpr float RoadHalfWidth = 1.75f;
constexpr float ScreenHalfWidth = 1.95f;
constexpr float HalfWidthBetweenButtons = 1.45f;
constexpr float ButtonsEnd = 8.7f;
constexpr float RoadFront = 7.95f;
constexpr float RoadBack = 10.3f;

// A fighter outside the limits is walking in. Its offset may not take it further out.
float WithinLimits(float position, float offset, float low, float high) {
	return std::clamp(offset, std::min(low - position, 0.0f), std::max(high - position, 0.0f));
}

// The distance as a superellipse: nearly a rectangle, but bodies that meet at a corner slide past each other.
float DistanceInFootprints(float x, float z) {
	const float squares = x * x * x * x + z * z * z * z;
	return std::sqrt(std::sqrt(squares));
}

} // namespace

void BodySpacing::Add(CharacterWalk& fighter) {
	// Dead fighters do not move.
	if (fighter.dead()) return;
	const Vector3 position = fighter.position() + fighter.characterSpriteParent->transform().position();
	bodies.push_back({&fighter, position, fighter.pictureOffset(), fighter.bodyRadius(), fighter.bodyHeight()});
}

// Separates two bodies until the one behind is visible above the other's health bar, or beside it. The smaller body
// moves further.
void BodySpacing::PushApart(Body& first, Body& second) {
	const Vector3 between = (second.position + second.offset) - (first.position + first.offset);
	const float width = std::max((first.radius + second.radius) * Gap, BarWidth);
	const float depth = ((between.z > 0 ? first : second).height + BarHeight) * DepthPerHeight;
	Vector3 way{between.x / width, 0, between.z / depth};
	const float overlap = 1 - DistanceInFootprints(way.x, way.z);
	if (!(overlap > 0)) return;

	const bool areOpponents = first.fighter->ally() != second.fighter->ally();
	way.x += (areOpponents ? first.fighter->ally() : way.x > 0) ? SideBias : -SideBias;
	const Vector3 push = way.direction() * Vector3{width, 0, depth} * overlap;
	const float firstShare = second.radius / (first.radius + second.radius);
	first.push += push * -firstShare;
	second.push += push * (1 - firstShare);
}

void BodySpacing::Move(Body& body, float seconds, bool inFight) {
	const Vector3 at = body.position + body.offset;
	if (inFight) {
		const float halfWidth = at.z < ButtonsEnd ? HalfWidthBetweenButtons : ScreenHalfWidth;
		const float overhang = std::max(std::abs(at.x) + body.radius - halfWidth, 0.0f);
		body.push.x -= std::copysign(overhang, at.x);
	}
	const float spring = inFight ? SpringInFight : SpringOutside;
	body.offset += (body.push * Stiffness - body.offset * spring) * seconds;
	body.offset.x = WithinLimits(body.position.x, body.offset.x, -RoadHalfWidth, RoadHalfWidth);
	body.offset.z = WithinLimits(body.position.z, body.offset.z, RoadFront, RoadBack);
	body.push = {};
}

void BodySpacing::Relax(float seconds, bool inFight) {
	const int steps = std::clamp(static_cast<int>(std::ceil(seconds / MaxStepSeconds)), 1, MaxSteps);
	const float step = std::min(seconds / static_cast<float>(steps), MaxStepSeconds);
	for (int done = 0; done < steps; ++done) {
		for (std::size_t first = 0; inFight && first < bodies.size(); ++first) {
			for (std::size_t second = first + 1; second < bodies.size(); ++second)
				PushApart(bodies[first], bodies[second]);
		}
		for (Body& body : bodies) Move(body, step, inFight);
	}
	for (const Body& body : bodies) {
		if ((body.offset - body.fighter->pictureOffset()).length() > RestDistance)
			body.fighter->stance->transform().SetPosition(body.offset);
	}
	bodies.clear();
}

} // namespace critters
