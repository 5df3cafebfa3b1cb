#pragma once

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/requests/BaseCache.h"

#include <cstdint>
#include <deque>
#include <memory>
#include <string>
#include <vector>

namespace critters {

class IGameFlowController;
struct DefaultBattle;

// The state of the running battles: the queue of battles from the backend, and the events for screens and tutorials.
// None of it is saved.
class GameplayCache : public BaseCache, public IGameplayWriter {
public:
	GameplayCache();

	bool infiniteWalkingEnabled() const override { return infiniteWalking; }
	std::shared_ptr<IGameFlowController> defaultGameFlowController() const override { return flowController; }
	std::int32_t availableBattles() const override { return static_cast<std::int32_t>(battles.size()); }
	std::vector<std::string> GetBattleIds() const override;
	std::shared_ptr<DefaultBattle> GetBattle() const override;
	IEventBinder<bool>& partyLockedBinder() const override { return partyLocked; }
	IEventBinder<bool>& autoCaptureEnabled() const override { return autoCapture; }
	IEventBinder<GameMode>& currentGameMode() const override { return gameMode; }
	IEventBinder<BattleType>& onBattleSetupBinder() const override { return onBattleSetup; }
	IEventBinder<BattleType>& onBattleStartBinder() const override { return onBattleStart; }
	IEventBinder<BattleType>& onVictoryBinder() const override { return onVictory; }
	IEventBinder<BattleType>& onDefeatBinder() const override { return onDefeat; }
	IEventBinder<>& onCaptureModeEntered() const override { return captureModeEntered; }
	IEventBinder<>& onCaptureModeExited() const override { return captureModeExited; }
	IEventBinder<>& onPauseCaptureMode() const override { return captureModePaused; }
	IEventBinder<>& onSkipCapture() const override { return captureSkipped; }
	double captureTimeStep() const override;
	IEventBinder<>& onGameplayResetBinder() const override { return onGameplayReset; }
	IEventBinder<TimeSpan>& battleTimerBinder() const override { return battleTimer; }
	IEventBinder<TransitionType>& onTransitionBinder() const override { return onTransition; }

	void TriggerBattleSetup(BattleType battleType) override { onBattleSetup.Set(battleType); }
	void TriggerBattleStart(BattleType battleType) override;
	void TriggerVictory(BattleType battleType) override;
	void TriggerDefeat(BattleType battleType) override;
	void SetCurrentGameMode(GameMode mode) override { gameMode.Set(mode); }
	void TriggerTransition(TransitionType transitionType) override { onTransition.Set(transitionType); }
	void TriggerEnterCaptureMode() override { captureModeEntered.Trigger(); }
	void TriggerExitCaptureMode() override { captureModeExited.Trigger(); }
	void TriggerPauseCaptureMode() override { captureModePaused.Trigger(); }
	void TriggerSkipCapture() override { captureSkipped.Trigger(); }
	void TriggerGameplayReset() override { onGameplayReset.Trigger(); }
	void SetBattleTimer(TimeSpan time) override { battleTimer.Set(time); }
	void UnlockPartyManagement() override { partyLocked.Set(false); }
	void LockPartyManagement() override { partyLocked.Set(true); }

	void SetInfiniteWalkingEnabled(bool enabled) override { infiniteWalking = enabled; }
	void SetCache(const Battles& newBattles, std::shared_ptr<DefaultBattle> newBossBattle) override;
	void AddBattles(const Battles& newBattles) override;
	void ClearBattles() override;
	std::shared_ptr<DefaultBattle> StartBossBattle() override;
	std::shared_ptr<DefaultBattle> DequeueBattle() override;
	void SetDefaultGameFlowController(std::shared_ptr<IGameFlowController> controller) override;
	void SetAutoCapture(bool state) override { autoCapture.Set(state); }
	Token HoldCaptureTime() override;

	void Dispose() override;

private:
	void SetBattleState(BattleType won, BattleType lost, BattleType running);

	std::deque<std::shared_ptr<DefaultBattle>> battles;
	std::shared_ptr<DefaultBattle> bossBattle;
	bool fightingBoss = false;
	bool infiniteWalking = false;
	std::int32_t captureTimeHolds = 0;
	double captureTimeHoldEnd = 0; // in game time
	std::shared_ptr<IGameFlowController> flowController;

	mutable BindableEvent<bool> partyLocked;
	mutable BindableEvent<bool> autoCapture;
	mutable BindableEvent<GameMode> gameMode;
	mutable BindableEvent<BattleType> onBattleSetup{true};
	mutable BindableEvent<BattleType> onBattleStart{true};
	mutable BindableEvent<BattleType> onVictory{true};
	mutable BindableEvent<BattleType> onDefeat{true};
	mutable BindableEvent<> captureModeEntered;
	mutable BindableEvent<> captureModeExited;
	mutable BindableEvent<> captureModePaused;
	mutable BindableEvent<> captureSkipped;
	mutable BindableEvent<> onGameplayReset;
	mutable BindableEvent<TimeSpan> battleTimer;
	mutable BindableEvent<TransitionType> onTransition;
};

} // namespace critters
