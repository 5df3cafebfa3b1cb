/*
 * Registers PreloaderView as a component type under its own class name.
 */
#include "engine/scene/ComponentTypes.h"
#include "game/shell/PreloaderView.h"

void RegisterShellComponents() { ComponentTypes::Add<PreloaderView>("PreloaderView"); }
