#pragma once

#include "velmora/base/events/BindToken.h"
#include "velmora/engine/motion/ParticleSystem.h"
#include "velmora/engine/scene/ObjectPool.h"

#include <deque>

namespace critters {

// Plays a burst of sparks wherever the player touches the screen. The particle systems come from an object pool.
class TapVFX : public Component {
public:
	Ref<Object> particleTemplate; // inactive; a child has the particle system

	void List(Members& m) override;
	void OnCreated() override;
	void OnEnabled() override;
	void OnDisabled() override { subscription->Dispose(); }
	void OnUpdate() override;

private:
	void PlayAt(const Vector3& position);

	std::shared_ptr<ObjectPool> pool;
	std::deque<Ref<ParticleSystem>> playing; // oldest first
	Token subscription;
};

} // namespace critters
