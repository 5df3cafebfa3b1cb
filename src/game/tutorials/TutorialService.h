#pragma once

#include "base/collections/OrderedSet.h"
#include "game/requests/BaseService.h"

#include <cstdint>
#include <deque>
#include <functional>
#include <string>

class Economy;
class FeaturesUnlockService;
class IRewarderService;
class ITutorialClient;
class ITutorialWriter;

// Keeps the progress of the tutorials and lets them run one at a time. What a tutorial shows is its own script's
// business. Progress that the backend refuses is logged and does not restart the game.
class TutorialService : public BaseService {
public:
	TutorialService(ServiceContext& context, const Economy& economy, ITutorialClient& tutorialClient,
		ITutorialWriter& tutorialCache, IRewarderService& rewarderService, FeaturesUnlockService& featuresUnlockService)
		: BaseService("TutorialService", context),
		  economy(economy),
		  tutorialClient(tutorialClient),
		  tutorialCache(tutorialCache),
		  rewarderService(rewarderService),
		  featuresUnlockService(featuresUnlockService) {}

	// Runs the script inside the call and says true, or queues it behind the running tutorials. One that skips the
	// queue holds the others back all the same.
	bool TryStartTutorial(const std::string& tutorialId, std::function<void()> execution, bool skipQueue = false);
	// That tutorial, if one is named, no longer counts as running. When none does, the next one starts.
	void MoveTutorialQueue(const std::string& tutorialIdToRemove = {});
	void CompleteTutorial(const std::string& tutorialId, bool moveQueue);
	void ClearTutorialQueue();

	// 0 for a tutorial that has not begun.
	std::int8_t GetTutorialProgress(const std::string& tutorialId);
	bool IsTutorialCompleted(const std::string& tutorialId);
	void SetTutorialProgress(const std::string& tutorialId, std::int8_t step);
	void SetFarmIntroductionPowerScore(std::int32_t powerScore);

	// Skips the first-time user experience: every feature opens, and the free first tries are gone.
	void SkipFtue();
	// Gives what the first rank-up needs. Only once: a second claim restarts the game.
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
