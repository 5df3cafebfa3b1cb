/*
 * Quits through the engine's App; unless another quitter is chosen, the app only moves to the
 * background.
 */
#include "velmora/platform/device/AppQuitter.h"

#include "velmora/engine/App.h"

namespace velmora {

std::shared_ptr<IAppQuitter> IAppQuitter::MakeDefault() { return std::make_shared<AndroidMoveTaskToBackQuitter>(); }

void AndroidMoveTaskToBackQuitter::Quit() { App::MoveToBack(); }
void EngineAppQuitter::Quit() { App::Quit(); }

} // namespace velmora
