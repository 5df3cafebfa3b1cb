/*
 * Keeps the button's counter in step with the roster's size and its expansions, and passes taps to
 * the expansion handler.
 */
#include "game/roster/screens/IncreaseRosterButtonViewController.h"

#include "game/roster/IRosterReader.h"
#include "game/roster/screens/RosterSizeExpansionHandler.h"

namespace critters {

IncreaseRosterButtonViewController::IncreaseRosterButtonViewController(
	Ref<IncreaseRosterButtonView> view, ViewControllerContext& context)
	: ViewController(context, view) {}

Task<> IncreaseRosterButtonViewController::OnLoadComplete(CancellationToken) {
	// Only the expansions binding runs at once. That draws the first counter, so the roster
	// binding need not draw it again.
	disposables.Add({
		rosterCache.rosterChangedBinder().Bind(this, &IncreaseRosterButtonViewController::UpdateCounter),
		rosterCache.rosterExpansionsBinder().BindAndInvoke(this, &IncreaseRosterButtonViewController::UpdateCounter),
		view->onClick().Bind(this, [this] { expansionHandler.HandleRosterExpansion(popupFactory); }),
	});
	co_return;
}

void IncreaseRosterButtonViewController::UpdateCounter() {
	if (view) view->UpdateCounter(rosterCache.rosterSize(), expansionHandler.capacity());
}

} // namespace critters
