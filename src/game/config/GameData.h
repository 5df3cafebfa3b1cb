#pragma once

#include <memory>

namespace velmora {
class Scope;
}

namespace critters {

class RemoteConfig;

// Registers the configuration, its repositories, and the services that depend only on them.
void RegisterGameData(Scope& scope, const std::shared_ptr<RemoteConfig>& remoteConfig);

} // namespace critters
