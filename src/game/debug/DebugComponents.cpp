#include "game/debug/CoreMainView.h"
#include "game/debug/DebugPanel.h"
#include "game/debug/DebugRow.h"
#include "game/debug/leaderboards/LeaderboardFetcher.h"
#include "game/debug/leaderboards/LeaderboardRenderer.h"
#include "game/debug/leaderboards/LeaderboardRendererCell.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

void RegisterDebugComponents() {
	ComponentTypes::Add<CoreMainView>("CoreMainView");
	ComponentTypes::Add<DebugPanel>("DebugPanel");
	ComponentTypes::Add<DebugRow>("DebugRow");
	ComponentTypes::Add<LeaderboardFetcher>("LeaderboardFetcher");
	ComponentTypes::Add<LeaderboardRenderer>("LeaderboardRenderer");
	ComponentTypes::Add<LeaderboardRendererCell>("LeaderboardRendererCell");
}

} // namespace critters
