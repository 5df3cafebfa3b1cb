#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/Ref.h"

namespace critters {

class LeaderboardFetcher;
class LeaderboardRendererCell;

// Shows a cell for each entry that the fetcher has loaded.
class LeaderboardRenderer : public Component {
public:
	Ref<LeaderboardRendererCell> cell; // an inactive sample
	Ref<Object> content;
	Ref<LeaderboardFetcher> fetcher;

	void List(Members& m) override;
	void OnEnabled() override;
	void OnDisabled() override { subscriptions.Dispose(); }

private:
	void OnLeaderboardUpdated();

	Disposables subscriptions;
};

} // namespace critters
