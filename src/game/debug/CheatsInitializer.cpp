#include "game/debug/CheatsInitializer.h"

#include "game/debug/DebugPanel.h"

namespace critters {

void CheatsInitializer::Start() {
	DebugPanel& panel = DebugPanel::Initialize();
	for (const auto& container : containers) panel.Add(container);
}

void CheatsInitializer::Dispose() {
	if (DebugPanel* panel = DebugPanel::Instance()) panel->object().Destroy();
}

} // namespace critters
