#pragma once

#include "engine/motion/Tween.h"
#include "engine/scene/Object.h"

// Ends an object with its last motion, if it still exists by then.
inline Tween DestroyWhenCompleted(Tween motion, Object& object) {
	return motion.WhenCompleted([target = Ref<Object>(&object)] {
		if (target) target->Destroy();
	});
}
