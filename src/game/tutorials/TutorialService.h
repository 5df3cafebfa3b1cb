#pragma once

#include "game/requests/BaseService.h"
#include "velmora/base/collections/OrderedSet.h"

#include <cstdint>
#include <deque>
#include <functional>
#include <string>

namespace critters {

class Economy;
class FeaturesUnlockService;
class IRewarderService;
class ITutorialClient;
class ITutorialWriter;

// Stores the progress of tutorials and queues them, so that only one runs at a time, and none while something else
// holds the player's attention. The content of a tutorial is defined by its script. If the backend refuses a change,
// that is only logged; the game does not restart.
class TutorialService : public BaseService {
public:
	// A preference that is not 0 if the player has skipped the tutorials. Its key has no prefix, so that it is the same
	// before and after the first sign-in.
	static constexpr const char* SkipPreference = "skip_ftue";

	TutorialService(ServiceContext& context, const Economy& economy, ITutorialClient& tutorialClient,
		ITutorialWriter& tutorialCache, IRewarderService& rewarderService, FeaturesUnlockService& featuresUnlockService)
		: BaseService("TutorialService", context),
		  economy(economy),
		  tutorialClient(tutorialClient),
		  tutorialCache(tutorialCache),
		  rewarderService(rewarderService),
		  featuresUnlockService(featuresUnlockService) {}

	// Runs the tutorial immediately and returns true, or adds it to the queue if another one is running. With
	// skipQueue it runs in any case, and later ones wait for it too.
	bool TryStartTutorial(const std::string& tutorialId, std::function<void()> execution, bool skipQueue = false);
	// Lets tutorials wait, like a running one, until MoveTutorialQueue is called with the same name.
	void HoldTutorialQueue(const std::string& holder) { ongoingTutorials.Add(holder); }
	// Removes the given tutorial from the running ones. If none is left, starts the next one from the queue.
	void MoveTutorialQueue(const std::string& tutorialIdToRemove = {});
	void CompleteTutorial(const std::string& tutorialId, bool moveQueue);
	void ClearTutorialQueue();

	// 0 if the tutorial has not started.
	std::int8_t GetTutorialProgress(const std::string& tutorialId);
	bool IsTutorialCompleted(const std::string& tutorialId);
	void SetTutorialProgress(const std::string& tutorialId, std::int8_t step);
	void SetFarmIntroductionPowerScore(std::int32_t powerScore);

	// Skips the first-time tutorials: unlocks all features and uses up the one-time gifts.
	void SkipFtue();
	// Gives the player the items for the first rank-up. A second claim restarts the game.
	void ClaimEvolutionConsumables();

	void Dispose() override;

private:
	struct QueuedTutorial {
		std::string id;
		std::function<void()> execution;
	};

	void Run(const QueuedTutorial& tutorial);

	const Economy& economy;
	ITutorialClient& tutorialClient;
	ITutorialWriter& tutorialCache;
	IRewarderService& rewarderService;
	FeaturesUnlockService& featuresUnlockService;
	OrderedSet<std::string> ongoingTutorials;
	std::deque<QueuedTutorial> tutorialQueue;
};

} // namespace critters
