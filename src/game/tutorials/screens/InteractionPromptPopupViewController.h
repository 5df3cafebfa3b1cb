#pragma once

#include "game/tutorials/screens/InteractionPromptPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"
#include "game/ui/popups/PopupArguments.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/widgets/IClickable.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// Darkens the screen and points at one target after another until the player has tapped them all. Each target is
// determined only when its turn comes, so it may belong to a screen that the previous tap opens. The player cannot
// close this popup; if a target does not appear in time, it closes by itself.
class InteractionPromptPopupViewController final : public AnimatedPopupViewController<InteractionPromptPopupView> {
public:
	NAMED(InteractionPromptPopupViewController);
	// The name under which a script can block input until the prompt is shown.
	static constexpr const char* InteractionBlocker = "InteractionPromptInteractionBlocker";
	static constexpr double TargetTimeout = 5; // seconds

	// If there are fewer flags than targets, the last one is used for the rest. With a delay, each step first waits
	// until the target stands still.
	InteractionPromptPopupViewController(std::vector<PopupFactory::ClickableGetter> clickableGetters,
		std::vector<HandFlags> handFlags, std::optional<TimeSpan> delay, ViewControllerContext& context);

	Task<> CloseAsync(CancellationToken cancellation) override;
	// True once the player has tapped every target.
	bool followed() const { return followed_; }
	// True if the popup has closed itself because a target did not appear.
	bool gaveUp() const { return gaveUp_; }

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Set currenciesToPresent() const override { return NoCurrencies; }

	Task<> PlayFirstPrompt();
	Task<> PlayPrompt(std::size_t index);
	Task<> WaitOutDelay(std::size_t index);
	Task<Ref<IClickable>> FindTarget(std::size_t index);

	const std::vector<PopupFactory::ClickableGetter> clickableGetters;
	const std::vector<HandFlags> handFlags;
	const std::optional<TimeSpan> delay;
	bool followed_ = false;
	bool gaveUp_ = false;
};

} // namespace critters
