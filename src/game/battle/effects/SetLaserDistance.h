#pragma once

#include "game/battle/skills/IVfxSetup.h"
#include "velmora/engine/math/Geometry.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace velmora {
class ParticleSystem;
}

namespace critters {

// Stretches a laser beam made of particles from its own position to the target, then starts it. Lengths are in world
// units.
class SetLaserDistance : public Component, public IVfxSetup {
public:
	std::vector<Ref<ParticleSystem>> particlesToEnable;
	std::vector<Ref<ParticleSystem>> particlesToSetXSize;     // each particle gets the length of the beam
	std::vector<Ref<ParticleSystem>> particlesToSetEdgeXSize; // particles are emitted along the whole beam
	std::vector<Ref<Object>> particlesToSetZOffset;           // objects that are moved to the end of the beam
	float distanceCoeficient = 1;
	float distanceOffset = 1;
	float minDistance = 5;
	float maxDistance = 100;
	bool modifyEmissionCout = false; // a longer beam emits more particles
	Ref<Object> target;              // only for DebugVFX

	float currentDistance() const { return currentDistance_; }
	void SetTarget(const Object& aim) override;
	void StartVfx(const Vector3& aim);
	void DebugVFX() { SetTarget(*target); }

	void List(Members& m) override;

private:
	Vector2 OnScreen(const Vector3& way) const;
	void SpanSource(ParticleSystem& particles, float radius) const;

	float currentDistance_ = 0;
};

} // namespace critters
