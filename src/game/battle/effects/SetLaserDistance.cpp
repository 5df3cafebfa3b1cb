#include "game/battle/effects/SetLaserDistance.h"

#include "base/text/Numbers.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/picture/Painter.h"
#include "engine/scene/Object.h"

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
	const float distance = (aim - object().transform().worldPosition()).length();
	currentDistance_ = distanceOffset + distanceCoeficient * std::clamp(distance, minDistance, maxDistance);
	for (const Ref<ParticleSystem>& particles : particlesToSetXSize) {
		const float naturalWidth = particles->sprites.at(0).width() * particles->size.x;
		particles->stretch = currentDistance_ * PictureUnits / naturalWidth;
	}
	for (const Ref<ParticleSystem>& particles : particlesToSetEdgeXSize) SpanSource(*particles);
	for (const Ref<Object>& end : particlesToSetZOffset) {
		const Vector3& position = end->transform().position();
		end->transform().SetPosition({position.x, position.y, currentDistance_});
	}
	for (const Ref<ParticleSystem>& particles : particlesToEnable) {
		particles->object().SetActive(true);
		particles->Play();
	}
}

void SetLaserDistance::SpanSource(ParticleSystem& particles) const {
	const float radius = currentDistance_ / 2;
	particles.sourceSize.x = particles.sourcePlace.x = radius * PictureUnits;
	if (modifyEmissionCout && !particles.bursts.empty())
		particles.bursts.front().repeats = RoundDown(radius * BurstsPerUnitOfRadius) + 1;
}

} // namespace critters
