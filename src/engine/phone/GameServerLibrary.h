#pragma once

#include "engine/injection/ProcessWide.h"

// The library that talks to the game's own server. The game only sets how much it logs.
class IGameServerLibrary : public ProcessWide<IGameServerLibrary> {
public:
	virtual ~IGameServerLibrary() = default;
	// On a desktop it accepts every level.
	static std::shared_ptr<IGameServerLibrary> MakeDefault();

	// 0 (everything) to 4 (nothing). The answer 0 means failure; the game then does not start.
	virtual int SetLogLevel(int level) = 0;
};
