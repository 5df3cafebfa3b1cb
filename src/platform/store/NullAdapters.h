#pragma once

#include "platform/core/logging/IPlatformLogger.h"
#include "platform/store/IStore.h"

namespace Velmora {

// The options, with a null object for each adapter that they lack: a charger that always can pay and a giver that gives
// nothing, both of which log what they would do; a converter that knows no conversion; a hook that declines.
StoreOptions WithNullAdapters(StoreOptions options, const std::shared_ptr<IPlatformLogger>& logger);

} // namespace Velmora
