#pragma once

#include "base/Owned.h"
#include "base/events/BindableEvent.h"
#include "base/events/Disposables.h"
#include "engine/injection/Container.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/screens/ICampaignTutorials.h"
#include "game/features/FeatureUnlockInformation.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/tutorials/ITutorialReader.h"
#include "game/tutorials/scripts/ITutorial.h"
#include "game/tutorials/scripts/TutorialDirector.h"
#include "game/ui/popups/PopupFactory.h"

#include "base/events/BindableEvent.h"
#include "base/events/Disposables.h"
#include "engine/tasks/Task.h"

class Analytics;
class FeaturesUnlockService;
class IGameplayWriter;
class IRemoteConfig;
class IRosterReader;
class IUIStateWriter;
class TutorialService;

// One tutorial. It watches the game, asks for its turn in the tutorial queue when its moment has come, and then plays
// its script: a coroutine made of the director's steps. Only its completion is saved, so after a restart it begins at
// its trigger again. A script whose step fails is given up, which completes the tutorial: a missed lesson is better
// than a player who is stuck.
class BaseTutorialController : public Owned, public ITutorial {
public:
	using Critter = TutorialDirector::Critter;

	BaseTutorialController(const CampaignScreenParts& screen, Scope& resolver);

	virtual std::string tutorialKey() const = 0;
	// Whether it is a step of the first-time funnel in analytics.
	virtual bool isFtueTutorial() const { return false; }
	bool IsMarkedComplete() const;
	bool IsDone() override { return IsMarkedComplete(); }
	void Execute(std::int8_t step) final { Play(step).Forget(); }
	// Releases the queue if it went through it. Overrides undo what Prepare has locked.
	virtual void Complete() { Complete(scheduled_); }
	IBindableEvent<>& onTutorialComplete() final { return tutorialComplete; }
	// With the campaign screen: ends the script wherever it stands.
	void Dispose() override;

protected:
	// A tutorial that only locks something until a stage has none.
	virtual Task<> Script(std::int8_t step);
	virtual void GiveUp() { Complete(); }

	// False when it has asked before.
	bool TryStartTutorial(std::int8_t step = 0, bool skipQueue = false);
	bool scheduled() const { return scheduled_; }
	// With moveQueue it also drops its bindings. The script goes on either way.
	void Complete(bool moveQueue);
	// Lets the next tutorial start, whether this one is complete or not.
	void ReleaseQueue();
	// For a script that finds its subject gone when its turn comes: the next trigger schedules it again.
	void Postpone();
	// At once when it is done already, or when the key is empty.
	void AfterTutorial(const std::string& key, std::function<void()> action);
	// At once when the player is there already.
	void WhenBossIsReady(const AreaIndex& stage, std::function<void()> action);
	void WhenStageIsPassed(const AreaIndex& stage, std::function<void()> action);
	bool HasPassed(const AreaIndex& stage) const { return playerCache.highestAchievedStage() > stage; }
	bool IsBossReady() const { return playerCache.IsInHighestAchievedStage() && playerCache.isLatestStageComplete(); }
	// Its preview, if it has one, shows at once.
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
