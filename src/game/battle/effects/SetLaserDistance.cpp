/*
 * Fits a particle beam to an aim point. StartVfx turns the distance into a beam length, projects
 * the direction onto the screen, applies length and angle to the particle systems, moves the end
 * objects, and starts the effect last. The stored distance stays in world units, while particles
 * get a length in picture units that is shortened by the view.
 */
#include "game/battle/effects/SetLaserDistance.h"

#include "game/battle/simulation/GameplayStatic.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/engine/motion/ParticleSystem.h"
#include "velmora/engine/picture/Painter.h"
#include "velmora/engine/scene/Object.h"

#include <numbers>

namespace critters {

namespace {

constexpr float BurstsPerUnitOfRadius = 4;
constexpr float PictureUnits = Painter::PictureUnitsPerWorldUnit;

} // namespace

void SetLaserDistance::List(Members& m) {
	m("particlesToEnable", particlesToEnable)("particlesToSetXSize", particlesToSetXSize);
	m("particlesToSetEdgeXSize", particlesToSetEdgeXSize)("particlesToSetZOffset", particlesToSetZOffset);
	m("distanceCoeficient", distanceCoeficient)("distanceOffset", distanceOffset);
	m("minDistance", minDistance)("maxDistance", maxDistance)("modifyEmissionCout", modifyEmissionCout);
	m.Optional("target", target);
}

void SetLaserDistance::SetTarget(const Object& aim) { StartVfx(aim.transform().worldPosition()); }

void SetLaserDistance::StartVfx(const Vector3& aim) {
	const Vector3 way = aim - object().transform().worldPosition();
	const float distance = way.length();
	// The clamp applies to the raw distance, before coefficient and offset. With the defaults, a
	// target 3 units away counts as 5 and gives a beam of 6.
	currentDistance_ = distanceOffset + distanceCoeficient * std::clamp(distance, minDistance, maxDistance);

	// Particles face the camera whatever their object's rotation, so the beam is turned and shortened on the screen.
	const Vector2 seen = OnScreen(way);
	// The ratio of seen to real length shortens a beam that points partly towards the camera. An
	// aim at the beam's own position has no direction, so the ratio is taken as 1 to avoid a
	// division by zero.
	const float length = currentDistance_ * (distance > 0 ? seen.length() / distance : 1) * PictureUnits;
	const float turn = std::atan2(seen.y, seen.x) * 180 / std::numbers::pi_v<float>;
	for (const Ref<ParticleSystem>& particles : particlesToSetXSize) {
		// Stretch is a factor on the particle's own width, so the length is divided by sprite
		// width times size. The first sprite sets the width; a system without sprites makes at()
		// throw.
		particles->stretch = length / (particles->sprites.at(0).width() * particles->size.x);
		particles->turn = turn;
	}
	for (const Ref<ParticleSystem>& particles : particlesToSetEdgeXSize) {
		SpanSource(*particles, length / 2);
		particles->turn = turn;
	}
	for (const Ref<Object>& end : particlesToSetZOffset) {
		// Only the local z changes, so an end object keeps its sideways placement.
		const Vector3& position = end->transform().position();
		end->transform().SetPosition({position.x, position.y, currentDistance_});
	}
	// Playing comes after the sizing, so the systems start with the new values.
	for (const Ref<ParticleSystem>& particles : particlesToEnable) {
		particles->object().SetActive(true);
		particles->Play();
	}
}

// As the object's particles see it: mirrored for enemies.
Vector2 SetLaserDistance::OnScreen(const Vector3& way) const {
	const Ref<Camera>& camera = GameplayStatic::mainCameraInstance;
	if (!camera) return way.flat();
	const Affine3& frame = camera->object().transform().world();
	// The object's x axis pointing against the camera's means that it is mirrored, and the
	// horizontal part is negated to match.
	const float side = Dot(object().transform().world().x, frame.x) < 0 ? -1 : 1;
	return {side * Dot(way, frame.x), Dot(way, frame.y)};
}

void SetLaserDistance::SpanSource(ParticleSystem& particles, float radius) const {
	// Extent and centre get the same value, half the beam, so that the source reaches from the
	// beam's start to its end and not equally to both sides.
	particles.sourceSize.x = particles.sourcePlace.x = radius;
	// The count follows the world length, so viewing the beam at an angle does not thin it out. A
	// distance of 11 gives 5.5 * 4 = 22, plus 1, so 23 repeats. Only the first burst is changed.
	if (modifyEmissionCout && !particles.bursts.empty())
		particles.bursts.front().repeats = RoundDown(currentDistance_ / 2 * BurstsPerUnitOfRadius) + 1;
}

} // namespace critters
