/*
 * Rebuilds the list of cells from scratch each time the fetcher reports an update, by copying the
 * sample cell into the content object.
 */
#include "game/debug/leaderboards/LeaderboardRenderer.h"

#include "game/debug/leaderboards/LeaderboardFetcher.h"
#include "game/debug/leaderboards/LeaderboardRendererCell.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

void LeaderboardRenderer::List(Members& m) { m("cell", cell)("content", content)("fetcher", fetcher); }

void LeaderboardRenderer::OnEnabled() {
	// Updates that arrive while the component is disabled are not drawn; after enabling, it waits
	// for the next load.
	subscriptions.Add(fetcher->onLeaderboardUpdated().Bind(this, &LeaderboardRenderer::OnLeaderboardUpdated));
}

void LeaderboardRenderer::OnLeaderboardUpdated() {
	content->Clear();
	for (const auto& entry : fetcher->leaderboardEntries()) {
		Object& copy = cell->object().Copy(content.get());
		copy.SetActive(true);
		copy.Find<LeaderboardRendererCell>()->Render(entry);
	}
}

} // namespace critters
