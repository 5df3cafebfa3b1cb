#pragma once

#include "base/Enum.h"
#include "base/events/BindableEvent.h"

ENUM(BattleType, None, Enemy, Boss, Capture);

// What happens in the campaign's battles.
class IGameplayReader {
public:
	virtual ~IGameplayReader() = default;
	// The kind of battle that was lost; None while another one runs.
	virtual IEventBinder<BattleType>& onDefeatBinder() = 0;
};
