#pragma once

#include "game/campaign/gameplay/IGameplayReader.h"

namespace critters {

// The interface by which a game mode's flow informs screens about its battles.
class IGameplayEventTrigger : public IGameplayReader {
public:
	virtual void TriggerBattleSetup(BattleType battleType) = 0;
	virtual void TriggerBattleStart(BattleType battleType) = 0;
	virtual void TriggerVictory(BattleType battleType) = 0;
	virtual void TriggerDefeat(BattleType battleType) = 0;
	virtual void SetCurrentGameMode(GameMode gameMode) = 0;
	virtual void TriggerTransition(TransitionType transitionType) = 0;
	virtual void TriggerEnterCaptureMode() = 0;
	virtual void TriggerExitCaptureMode() = 0;
	virtual void TriggerPauseCaptureMode() = 0;
	virtual void TriggerSkipCapture() = 0;
	virtual void TriggerGameplayReset() = 0;
	virtual void SetBattleTimer(TimeSpan time) = 0;
	virtual void UnlockPartyManagement() = 0;
	virtual void LockPartyManagement() = 0;
};

} // namespace critters
