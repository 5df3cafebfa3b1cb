#pragma once

#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/configuration/Scopes.h"

namespace velmora::Configuration {

// Stores scopes fetched from the service, for starts without a connection.
class IDiskCacheWriter : public Owned {
public:
	// Logs and skips scopes that cannot be written.
	virtual Task<> SaveScopes(std::vector<ConfigScope> configScopes) = 0;
	virtual Task<> DeleteDirectory() = 0;
};

} // namespace velmora::Configuration
