/*
 * Makes the hand prompt available: its view type is registered by name, and a factory method
 * pushes or enqueues its controller on a dark background.
 */
#include "game/tutorials/screens/InteractionPromptPopupView.h"
#include "game/tutorials/screens/InteractionPromptPopupViewController.h"
#include "game/ui/popups/PopupArguments.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/PopupPresentationArgs.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/engine/scene/ComponentTypes.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

void RegisterPromptScreens() { ComponentTypes::Add<InteractionPromptPopupView>("InteractionPromptPopupView"); }

PopupFactory::Popup PopupFactory::CreateInteractionPromptPopup(std::vector<ClickableGetter> getters, bool enqueue,
	PopupShowBehavior showBehavior, HandFlags handFlags, std::vector<HandFlags> handFlagsPerStep,
	std::optional<TimeSpan> delay) {
	// The controller gets one list of flags. A list given by the caller wins and handFlags is
	// ignored; an empty one becomes {handFlags}.
	if (handFlagsPerStep.empty()) handFlagsPerStep = {handFlags};
	return PushOrEnqueue<InteractionPromptPopupViewController>(enqueue,
		{.showBehavior = showBehavior, .backgroundType = PopupBackgroundType::Dark}, std::move(getters),
		std::move(handFlagsPerStep), delay);
}

} // namespace critters
