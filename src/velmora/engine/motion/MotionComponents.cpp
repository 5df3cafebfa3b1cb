/*
 * Enters three component classes in the component type registry, each under a string that equals
 * its class name, in one call.
 */
#include "velmora/engine/motion/MotionComponents.h"

#include "velmora/engine/motion/Animator.h"
#include "velmora/engine/motion/Figure.h"
#include "velmora/engine/motion/ParticleSystem.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace velmora {

void RegisterMotionComponents() {
	ComponentTypes::Add<Animator>("Animator");
	ComponentTypes::Add<Figure>("Figure");
	ComponentTypes::Add<ParticleSystem>("ParticleSystem");
}

} // namespace velmora
