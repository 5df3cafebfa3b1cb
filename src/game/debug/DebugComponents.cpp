#include "engine/scene/ComponentTypes.h"
#include "game/debug/CoreMainView.h"
#include "game/debug/DebugPanel.h"
#include "game/debug/DebugRow.h"

void RegisterDebugComponents() {
	ComponentTypes::Add<CoreMainView>("CoreMainView");
	ComponentTypes::Add<DebugPanel>("DebugPanel");
	ComponentTypes::Add<DebugRow>("DebugRow");
}
