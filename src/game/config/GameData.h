#pragma once

#include <memory>

class RemoteConfig;
class Scope;

// Registers the configuration, its repositories, and the services that depend only on them.
void RegisterGameData(Scope& scope, const std::shared_ptr<RemoteConfig>& remoteConfig);
