#pragma once

#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"

#include <functional>
#include <memory>

namespace critters {

class IGameFlowController;
struct DefaultBattle;

// What the campaign's flow needs: the battles to fight, and a way to report their results.
class IGameplayService {
public:
	// Updates the caches with a result that is already saved. Call it exactly once, at the right moment of the
	// presentation.
	using CacheUpdate = std::function<void()>;

	virtual ~IGameplayService() = default;

	virtual bool fetchingBattles() const = 0;
	// Starts the campaign. Completes when the first battles are in the queue.
	virtual Task<> Initialize() = 0;

	// Both end the current battle. After a victory the caller also applies the battle's rewards to the caches; the
	// returned update advances the campaign.
	[[nodiscard]] virtual CacheUpdate WinBattle() = 0;
	virtual void LoseBattle() = 0;
	virtual std::shared_ptr<DefaultBattle> StartBossBattle() = 0;

	// Replaces the queue by new battles of the current stage.
	virtual Task<> FetchAreaBattles() = 0;
	// Restarts the stage with new battles. Progress that has unlocked the boss is kept.
	virtual Task<> ResetProgress(CancellationToken cancellation) = 0;
	virtual void ClearCachedBattles() = 0;

	virtual void AssignDefaultGameFlowController(std::shared_ptr<IGameFlowController> controller) = 0;
	virtual void DisposeDefaultGameFlowController() = 0;
};

} // namespace critters
