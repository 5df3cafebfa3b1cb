#pragma once

#include "game/ui/cells/IncreaseRosterButtonView.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class IRosterReader;
class RosterSizeExpansionHandler;

// Shows the size and capacity of the roster. A tap offers an expansion.
class IncreaseRosterButtonViewController final : public ViewController<IncreaseRosterButtonView> {
public:
	IncreaseRosterButtonViewController(Ref<IncreaseRosterButtonView> view, ViewControllerContext& context);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void UpdateCounter();

	RosterSizeExpansionHandler& expansionHandler = Inject();
	IRosterReader& rosterCache = Inject();
};

} // namespace critters
