#pragma once

#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/store/IStore.h"

namespace velmora {

// Replaces missing adapters by null objects: the charger accepts every payment and the content giver delivers nothing,
// both only logging the call; the converter offers no conversions, and the confirmation hook declines.
StoreOptions WithNullAdapters(StoreOptions options, const std::shared_ptr<IPlatformLogger>& logger);

} // namespace velmora
