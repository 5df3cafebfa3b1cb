/*
 * Ties each component class to the text name that templates use, so changing a string here breaks
 * templates written with it.
 */
#include "engine/motion/MotionComponents.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Figure.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/scene/ComponentTypes.h"

namespace velmora {

void RegisterMotionComponents() {
	ComponentTypes::Add<Animator>("Animator");
	ComponentTypes::Add<Figure>("Figure");
	ComponentTypes::Add<ParticleSystem>("ParticleSystem");
}

} // namespace velmora
