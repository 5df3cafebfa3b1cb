#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/campaign/screens/ICampaignTutorials.h"
#include "game/features/FeatureUnlockInformation.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/tutorials/ITutorialReader.h"
#include "game/tutorials/scripts/ITutorial.h"
#include "game/tutorials/scripts/TutorialDirector.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/base/Owned.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/injection/Container.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

class Analytics;
class FeaturesUnlockService;
class IGameplayWriter;
class IRemoteConfig;
class IRosterReader;
class IUIStateWriter;
class TutorialService;

// Base of all tutorials. A tutorial waits for its trigger, enters the queue of TutorialService, and then runs its
// script, a coroutine that consists of TutorialDirector steps. Only the completion is saved, so after a restart it
// begins again with its trigger. If a step fails, the tutorial is completed: it is better to miss a tutorial than to
// block the player.
class BaseTutorialController : public Owned, public ITutorial {
public:
	using Critter = TutorialDirector::Critter;

	BaseTutorialController(const CampaignScreenParts& screen, Scope& resolver);

	virtual std::string tutorialKey() const = 0;
	// True if it is part of the first-time user funnel in analytics.
	virtual bool isFtueTutorial() const { return false; }
	bool IsMarkedComplete() const;
	bool IsDone() override { return IsMarkedComplete(); }
	void Execute(std::int8_t step) final { Play(step).Forget(); }
	// Also starts the next tutorial if this one was in the queue. An override reverts what Prepare has locked.
	virtual void Complete() { Complete(scheduled_); }
	IBindableEvent<>& onTutorialComplete() final { return tutorialComplete; }
	// Called when the campaign screen ends. Cancels the script.
	void Dispose() override;

protected:
	// Not overridden by tutorials that only keep something locked until a stage is reached.
	virtual Task<> Script(std::int8_t step);
	virtual void GiveUp() { Complete(); }

	// Returns false if it is already scheduled. With skipQueue it waits for nothing, not even for the end of a boss
	// fight: for a tutorial that belongs to what is going on.
	bool TryStartTutorial(std::int8_t step = 0, bool skipQueue = false);
	bool scheduled() const { return scheduled_; }
	// With moveQueue, the bindings are removed and the next tutorial may start. The script continues in both cases.
	void Complete(bool moveQueue);
	// Lets the next tutorial start, even if this one is not complete.
	void ReleaseQueue();
	// For a script that can no longer run when its turn comes. The next trigger schedules it again.
	void Postpone();
	// Calls the action once the tutorial is complete; immediately if it is already, or if the key is empty.
	void AfterTutorial(const std::string& key, std::function<void()> action);
	// These call the action immediately if the player is already that far.
	void WhenBossIsReady(const AreaIndex& stage, std::function<void()> action);
	void WhenStageIsPassed(const AreaIndex& stage, std::function<void()> action);
	bool HasPassed(const AreaIndex& stage) const { return playerCache.highestAchievedStage() > stage; }
	bool IsBossReady() const { return playerCache.IsInHighestAchievedStage() && playerCache.isLatestStageComplete(); }
	// Shows the feature's announcement immediately, if it has one.
	void UnlockFeature(FeatureType feature);
	CancellationToken disposeToken() const { return director->token(); }

	// Field injection: `RosterService& rosterService = Inject();`.
	struct Injection {
		Scope& scope;
		template<class T>
		operator T&() const {
			return scope.Reference<T>();
		}
	};
	Injection Inject() const { return {resolver}; }

	Scope& resolver;
	const CampaignScreenParts screen;
	Analytics& analytics;
	IRemoteConfig& remoteConfig;
	IPlayerCacheReader& playerCache;
	ITutorialReader& tutorialCache;
	IRosterReader& rosterCache;
	IGameplayWriter& gameplayCache;
	IUIStateWriter& uiState;
	TutorialService& tutorialService;
	FeaturesUnlockService& featuresUnlockService;
	PopupFactory& popupFactory;
	const std::shared_ptr<TutorialDirector> director;
	Disposables disposables;

private:
	void StartTutorial(std::int8_t step);
	Task<> Play(std::int8_t step);

	BindableEvent<> tutorialComplete;
	bool scheduled_ = false;
};

} // namespace critters
