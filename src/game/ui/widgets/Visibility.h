#pragma once

#include "velmora/engine/picture/Group.h"
#include "velmora/engine/scene/Object.h"

#include <vector>

namespace critters {

// Shows or hides a group by its alpha. Its objects stay active, so their animations and tasks continue.
inline void SetVisibility(Group& group, bool visible) {
	group.SetAlpha(visible ? 1 : 0);
	group.SetBlocksTouches(visible);
}

inline void SwitchMany(const std::vector<Ref<Object>>& objects, bool active) {
	for (const auto& object : objects) object->SetActive(active);
}

} // namespace critters
