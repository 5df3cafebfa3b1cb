// The view of the first-run screen, and the factory operation that makes its controller.

#include "engine/scene/ComponentTypes.h"
#include "game/newgame/screens/NewGameView.h"
#include "game/newgame/screens/NewGameViewController.h"
#include "game/ui/controllers/ViewControllerFactory.h"

void RegisterNewGameScreens() { ComponentTypes::Add<NewGameView>("NewGameView"); }

auto ViewControllerFactory::CreateNewGame() -> Controller { return Create<NewGameViewController>(); }
