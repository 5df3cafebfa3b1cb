#pragma once

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"

#include <functional>
#include <memory>

class IGameFlowController;
struct DefaultBattle;

// What the campaign's flow asks for: the battles to fight, and that their results count.
class IGameplayService {
public:
	// Shows an outcome that the save has already. Run it once, when the presentation has come that far.
	using CacheUpdate = std::function<void()>;

	virtual ~IGameplayService() = default;

	virtual bool fetchingBattles() const = 0;
	// Starts the campaign. It ends when the first battles are in the queue.
	virtual Task<> Initialize() = 0;

	// Both end the battle in progress. Whoever presents a victory also applies the battle's rewards to the caches; the
	// update moves the campaign on.
	[[nodiscard]] virtual CacheUpdate WinBattle() = 0;
	virtual void LoseBattle() = 0;
	virtual std::shared_ptr<DefaultBattle> StartBossBattle() = 0;

	// Replaces the queue with the battles of the current stage.
	virtual Task<> FetchAreaBattles() = 0;
	// Begins the stage anew, with new battles. Progress that has opened the boss fight stays.
	virtual Task<> ResetProgress(CancellationToken cancellation) = 0;
	virtual void ClearCachedBattles() = 0;

	virtual void AssignDefaultGameFlowController(std::shared_ptr<IGameFlowController> controller) = 0;
	virtual void DisposeDefaultGameFlowController() = 0;
};
