#pragma once

#include "velmora/base/Enum.h"

namespace velmora {

// Log level of the game server's client library.
ENUM(KorvaneLogLevel, Debug, Info, Warn, Error, Disable);

} // namespace velmora
