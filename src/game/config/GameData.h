#pragma once

#include <memory>

class RemoteConfig;
class Scope;

// Puts the configuration, the repositories of its data set, and what answers from them alone into the app's scope.
void RegisterGameData(Scope& scope, const std::shared_ptr<RemoteConfig>& remoteConfig);
