#pragma once

namespace velmora {

// How many handlers are bound to all events of the process together. Tests compare it to find subscriptions that were
// left behind.
int BoundHandlerCount();

} // namespace velmora
