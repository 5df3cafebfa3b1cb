#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/time/TimeSpan.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace critters {

class IGameFlowController;
struct DefaultBattle;

ENUM(BattleType, None, Enemy, Boss, Capture);
ENUM(GameMode, Undefined, Campaign, Dungeon);
ENUM(TransitionType, BossFight, PortalEnter, PortalExit, AreaName, EnterLeft, EnterRight, ExitLeft, ExitRight);

// The queue of battles in the current stage, and the events of the running battle.
class IGameplayReader {
public:
	virtual ~IGameplayReader() = default;

	// If true, the party keeps walking without enemies. Tutorials use this during dialogues.
	virtual bool infiniteWalkingEnabled() const = 0;
	// The flow of the campaign. Null in other game modes.
	virtual std::shared_ptr<IGameFlowController> defaultGameFlowController() const = 0;

	// Neither includes the boss battle.
	virtual std::int32_t availableBattles() const = 0;
	virtual std::vector<std::string> GetBattleIds() const = 0;
	// The current or the next battle. Null if the queue is empty.
	virtual std::shared_ptr<DefaultBattle> GetBattle() const = 0;

	virtual IEventBinder<bool>& partyLockedBinder() const = 0;
	virtual IEventBinder<bool>& autoCaptureEnabled() const = 0;
	virtual IEventBinder<GameMode>& currentGameMode() const = 0;

	// These four are raised on every call, even if the value is the same. A start, a victory or a defeat sets the other
	// two to None, so handlers must ignore that value.
	virtual IEventBinder<BattleType>& onBattleSetupBinder() const = 0;
	virtual IEventBinder<BattleType>& onBattleStartBinder() const = 0;
	virtual IEventBinder<BattleType>& onVictoryBinder() const = 0;
	virtual IEventBinder<BattleType>& onDefeatBinder() const = 0;

	virtual IEventBinder<>& onCaptureModeEntered() const = 0;
	virtual IEventBinder<>& onCaptureModeExited() const = 0;
	virtual IEventBinder<>& onPauseCaptureMode() const = 0;
	virtual IEventBinder<>& onSkipCapture() const = 0;
	// By how many seconds this frame shortens the player's time to capture a tired critter.
	virtual double captureTimeStep() const = 0;
	virtual IEventBinder<>& onGameplayResetBinder() const = 0;
	// The total time of the battles in the current dungeon run.
	virtual IEventBinder<TimeSpan>& battleTimerBinder() const = 0;
	// Not raised again for the same transition.
	virtual IEventBinder<TransitionType>& onTransitionBinder() const = 0;
};

} // namespace critters
