#pragma once

#include "base/Enum.h"

namespace Velmora {

// How much the client library of the game server logs.
ENUM(KorvaneLogLevel, Debug, Info, Warn, Error, Disable);

} // namespace Velmora
