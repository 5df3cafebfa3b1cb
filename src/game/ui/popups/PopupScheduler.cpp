/*
 * Walks a list of popup makers, resuming at the next index whenever the current popup has been
 * dismissed.
 */
#include "game/ui/popups/PopupScheduler.h"

#include "game/ui/popups/IPopup.h"

namespace critters {

void PopupScheduler::ContinueSequence(Makers makers, std::size_t nextIndex) {
	while (nextIndex < makers.size()) {
		const std::shared_ptr<IPopup> popup = makers[nextIndex++]();
		// A dismissed popup has dropped its handlers, so waiting for its event would stall the
		// sequence.
		if (!popup || popup->dismissed()) continue;
		popup->onDismissComplete().Bind([makers, nextIndex] { ContinueSequence(makers, nextIndex); });
		return;
	}
}

} // namespace critters
