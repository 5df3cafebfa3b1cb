// Registers the view of the new-game screen, and defines the factory function for its controller.

#include "game/newgame/screens/NewGameView.h"
#include "game/newgame/screens/NewGameViewController.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

void RegisterNewGameScreens() { ComponentTypes::Add<NewGameView>("NewGameView"); }

auto ViewControllerFactory::CreateNewGame() -> Controller { return Create<NewGameViewController>(); }

} // namespace critters
