#pragma once

#include "base/Enum.h"
#include "base/events/BindableEvent.h"
#include "base/time/TimeSpan.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

class IGameFlowController;
struct DefaultBattle;

ENUM(BattleType, None, Enemy, Boss, Capture);
ENUM(GameMode, Undefined, Campaign, Dungeon);
ENUM(TransitionType, BossFight, PortalEnter, PortalExit, AreaName, EnterLeft, EnterRight, ExitLeft, ExitRight);

// The battles that wait in the current stage, and what happens in the one being fought.
class IGameplayReader {
public:
	virtual ~IGameplayReader() = default;

	// The party walks on without meeting enemies, while a tutorial talks.
	virtual bool infiniteWalkingEnabled() const = 0;
	// Of the running campaign; null outside it.
	virtual std::shared_ptr<IGameFlowController> defaultGameFlowController() const = 0;

	// The boss battle is neither counted nor listed.
	virtual std::int32_t availableBattles() const = 0;
	virtual std::vector<std::string> GetBattleIds() const = 0;
	// The battle in progress or next to fight; null while the queue is empty.
	virtual std::shared_ptr<DefaultBattle> GetBattle() const = 0;

	virtual IEventBinder<bool>& partyLockedBinder() const = 0;
	virtual IEventBinder<bool>& autoCaptureEnabled() const = 0;
	virtual IEventBinder<GameMode>& currentGameMode() const = 0;

	// These four notify on every set. A start, a victory and a defeat each set the other two to None, so their handlers
	// must expect that value.
	virtual IEventBinder<BattleType>& onBattleSetupBinder() const = 0;
	virtual IEventBinder<BattleType>& onBattleStartBinder() const = 0;
	virtual IEventBinder<BattleType>& onVictoryBinder() const = 0;
	virtual IEventBinder<BattleType>& onDefeatBinder() const = 0;

	virtual IEventBinder<>& onCaptureModeEntered() const = 0;
	virtual IEventBinder<>& onCaptureModeExited() const = 0;
	virtual IEventBinder<>& onPauseCaptureMode() const = 0;
	virtual IEventBinder<>& onSkipCapture() const = 0;
	virtual IEventBinder<>& onGameplayResetBinder() const = 0;
	// How long the battles of the running dungeon have lasted.
	virtual IEventBinder<TimeSpan>& battleTimerBinder() const = 0;
	// The same transition twice in a row notifies once.
	virtual IEventBinder<TransitionType>& onTransitionBinder() const = 0;
};
