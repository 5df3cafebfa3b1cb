#pragma once

#include "velmora/engine/injection/Container.h"
#include "velmora/engine/tasks/Task.h"

namespace velmora {
class IPlatformIdentification;
}

namespace critters {

class AudioViewController;
class BenchmarkManager;
class DataPersistenceService;
class PreloaderViewController;

// Loads the save and the audio, then the scene of the game.
class AppScopeInitializer : public Owned, public IAsyncStartHook {
public:
	AppScopeInitializer(const IPlatformIdentification& platformId, PreloaderViewController& preloader,
		DataPersistenceService& dataPersistenceService, Lazy<AudioViewController> audio,
		Lazy<BenchmarkManager> benchmarkManager)
		: platformId(platformId),
		  preloader(preloader),
		  dataPersistenceService(dataPersistenceService),
		  audio(audio),
		  benchmarkManager(benchmarkManager) {}

	Task<> StartAsync(CancellationToken cancellation) override;

private:
	Task<> Load(CancellationToken cancellation);
	// Entering the tournament code starts a new game.
	void ResetForTournament();
	Task<> LoadGameScene(CancellationToken cancellation);

	const IPlatformIdentification& platformId;
	PreloaderViewController& preloader;
	DataPersistenceService& dataPersistenceService;
	const Lazy<AudioViewController> audio;
	const Lazy<BenchmarkManager> benchmarkManager;
};

} // namespace critters
