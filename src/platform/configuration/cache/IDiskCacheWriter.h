#pragma once

#include "engine/tasks/Task.h"
#include "platform/configuration/Scopes.h"

namespace Velmora::Configuration {

// Keeps what came from the service for the starts that cannot reach it.
class IDiskCacheWriter : public Owned {
public:
	// A scope that cannot be written is logged and skipped.
	virtual Task<> SaveScopes(std::vector<ConfigScope> configScopes) = 0;
	virtual Task<> DeleteDirectory() = 0;
};

} // namespace Velmora::Configuration
