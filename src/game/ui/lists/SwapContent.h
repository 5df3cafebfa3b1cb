#pragma once

#include "velmora/engine/scene/Object.h"

namespace critters {

// Replaces the content in a container's slot, stretches it over the parent and shows it. Returns the former content,
// hidden: it stays below the parent until the caller reuses it.
Object* SwapContent(Ref<Object>& slot, Object* newContent, Object& parent);

} // namespace critters
