#pragma once

#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Object.h"

namespace critters {

// Destroys the object when the tween completes, if it still exists.
inline Tween DestroyWhenCompleted(Tween motion, Object& object) {
	return motion.WhenCompleted([target = Ref<Object>(&object)] {
		if (target) target->Destroy();
	});
}

} // namespace critters
