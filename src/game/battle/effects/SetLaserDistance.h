#pragma once

#include "engine/math/Geometry.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "game/battle/skills/IVfxSetup.h"

class ParticleSystem;

// Stretches a beam of particles from where it stands until it reaches its target, then starts it. Lengths are world
// units.
class SetLaserDistance : public Component, public IVfxSetup {
public:
	std::vector<Ref<ParticleSystem>> particlesToEnable;
	std::vector<Ref<ParticleSystem>> particlesToSetXSize;     // each particle is as wide as the beam is long
	std::vector<Ref<ParticleSystem>> particlesToSetEdgeXSize; // they are born all along it
	std::vector<Ref<Object>> particlesToSetZOffset;           // these stand at its end
	float distanceCoeficient = 1;
	float distanceOffset = 1;
	float minDistance = 5;
	float maxDistance = 100;
	bool modifyEmissionCout = false; // a longer beam gets more particles
	Ref<Object> target;              // for previews

	float currentDistance() const { return currentDistance_; }
	void SetTarget(const Object& aim) override;
	void StartVfx(const Vector3& aim);
	void DebugVFX() { SetTarget(*target); }

	void List(Members& m) override;

private:
	void SpanSource(ParticleSystem& particles) const;

	float currentDistance_ = 0;
};
