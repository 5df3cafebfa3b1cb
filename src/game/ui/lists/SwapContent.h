#pragma once

#include "engine/scene/Object.h"

// Puts new content into a container's slot: stretched over the parent, and shown. Returns the former content. That is
// hidden, since it stays below the parent until its owner uses it elsewhere.
Object* SwapContent(Ref<Object>& slot, Object* newContent, Object& parent);
