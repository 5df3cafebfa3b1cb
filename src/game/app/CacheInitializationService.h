#pragma once

#include "game/app/InitializationResponse.h"
#include "game/requests/BaseService.h"

class IInitializationClient;
class Scope;

// Fills the caches from the save, before any screen reads them.
class CacheInitializationService : public BaseService {
public:
	CacheInitializationService(ServiceContext& context, IInitializationClient& initializationClient, Scope& scope)
		: BaseService("CacheInitializationService", context), initializationClient(initializationClient), scope(scope) {}

	// When it fails, the game restarts and this throws.
	Task<> Initialize(CancellationToken cancellation);

private:
	void FillCaches(const InitializationResponse& save);

	IInitializationClient& initializationClient;
	Scope& scope;
};
