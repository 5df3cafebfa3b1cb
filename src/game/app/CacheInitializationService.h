#pragma once

#include "game/app/InitializationResponse.h"
#include "game/requests/BaseService.h"

namespace velmora {
class Scope;
}

namespace critters {

class IInitializationClient;

// Fills the caches from the save before any screen uses them. If that fails, the game restarts. GameRestartHandler ends
// such restarts.
class CacheInitializationService : public BaseService {
public:
	CacheInitializationService(ServiceContext& context, IInitializationClient& initializationClient, Scope& scope)
		: BaseService("CacheInitializationService", context),
		  initializationClient(initializationClient),
		  scope(scope) {}

	// Throws if it fails.
	Task<> Initialize(CancellationToken cancellation);

private:
	void FillCaches(const InitializationResponse& save);

	IInitializationClient& initializationClient;
	Scope& scope;
};

} // namespace critters
