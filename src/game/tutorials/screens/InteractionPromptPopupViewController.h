#pragma once

#include "base/time/TimeSpan.h"
#include "engine/tasks/Task.h"
#include "game/tutorials/screens/InteractionPromptPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"
#include "game/ui/popups/PopupArguments.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/widgets/IClickable.h"

// Darkens the screen and points at one thing after another, until the player has tapped them all. Each target is asked
// for only when its turn comes, so it may belong to a screen that the tap before it opens. Nothing else closes this
// popup; so that it never traps the player, it gives up on a target that does not appear.
class InteractionPromptPopupViewController final : public AnimatedPopupViewController<InteractionPromptPopupView> {
public:
	// A script may block input under this name until its prompt shows.
	static constexpr const char* InteractionBlocker = "InteractionPromptInteractionBlocker";
	static constexpr double TargetTimeout = 5; // seconds

	// The last of the flags serves all further steps. With a delay, each step waits for its target to settle.
	InteractionPromptPopupViewController(std::vector<PopupFactory::ClickableGetter> clickableGetters,
		std::vector<HandFlags> handFlags, std::optional<TimeSpan> delay, ViewControllerContext& context);

	Task<> CloseAsync(CancellationToken cancellation) override;
	// The player has tapped every target.
	bool followed() const { return followed_; }
	// It closed itself, because a target did not appear.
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
