#pragma once

#include "velmora/engine/injection/ProcessWide.h"

namespace velmora {

// Leaves the game when the player asks to quit.
class IAppQuitter : public ProcessWide<IAppQuitter> {
public:
	virtual ~IAppQuitter() = default;
	static std::shared_ptr<IAppQuitter> MakeDefault();
	virtual void Quit() = 0;
};

// The default on phones: sends the app to the background.
class AndroidMoveTaskToBackQuitter : public IAppQuitter {
public:
	void Quit() override;
};

// Ends the process.
class EngineAppQuitter : public IAppQuitter {
public:
	void Quit() override;
};

} // namespace velmora
