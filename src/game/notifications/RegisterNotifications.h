/*
 * Declares the registration of notifications, needing only a forward-declared Scope.
 */
#pragma once

namespace velmora {
class Scope;
}

namespace critters {

void RegisterNotifications(Scope& scope);

} // namespace critters
