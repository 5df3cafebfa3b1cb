#pragma once

#include "engine/injection/ProcessWide.h"

namespace Velmora {

// What happens when the player leaves the game from within.
class IAppQuitter : public ProcessWide<IAppQuitter> {
public:
	virtual ~IAppQuitter() = default;
	static std::shared_ptr<IAppQuitter> MakeDefault();
	virtual void Quit() = 0;
};

// The default, as players of phones know it: the app gives the screen away and goes on when they return.
class AndroidMoveTaskToBackQuitter : public IAppQuitter {
public:
	void Quit() override;
};

// Ends the app.
class EngineAppQuitter : public IAppQuitter {
public:
	void Quit() override;
};

} // namespace Velmora
