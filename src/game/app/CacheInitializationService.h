#pragma once

#include "game/app/InitializationResponse.h"
#include "game/requests/BaseService.h"

namespace velmora {
class Scope;
}

namespace critters {

class IInitializationClient;
class PreloaderViewController;

// Fills the caches from the save before any screen uses them. If that fails, the game restarts; after several failures
// in a row it stays on the loading screen and shows a message.
class CacheInitializationService : public BaseService {
public:
	CacheInitializationService(ServiceContext& context, IInitializationClient& initializationClient,
		PreloaderViewController& preloader, Scope& scope)
		: BaseService("CacheInitializationService", context),
		  initializationClient(initializationClient),
		  preloader(preloader),
		  scope(scope) {}

	// Throws if it fails.
	Task<> Initialize(CancellationToken cancellation);

private:
	void HandleFailure(const InitializationResponse& answer);
	void FillCaches(const InitializationResponse& save);

	IInitializationClient& initializationClient;
	PreloaderViewController& preloader;
	Scope& scope;
};

} // namespace critters
