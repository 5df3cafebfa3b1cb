/*
 * Leads the player through a list of targets, one tap at a time. Once the view is active,
 * PlayPrompt waits out the optional delay, lifts the script's input block, looks for the target
 * and shows it; the tap then starts PlayPrompt with the next index. The popup closes after the
 * last target, or earlier if one cannot be found.
 */
#include "game/tutorials/screens/InteractionPromptPopupViewController.h"

#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/logging/AppLogger.h"
#include "game/ui/widgets/InputBlock.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/engine/ui/CustomEventSystem.h"

namespace critters {

namespace {
// Limits the waits for a missing target. With a delay of 0.5 seconds, five of them and the final
// one take 3 seconds, before FindTarget starts its own timeout.
constexpr int MaxAttempts = 5;
}

InteractionPromptPopupViewController::InteractionPromptPopupViewController(
	std::vector<PopupFactory::ClickableGetter> clickableGetters, std::vector<HandFlags> handFlags,
	std::optional<TimeSpan> delay, ViewControllerContext& context)
	: AnimatedPopupViewController(context),
	  clickableGetters(std::move(clickableGetters)),
	  handFlags(std::move(handFlags)),
	  delay(delay) {}

Task<> InteractionPromptPopupViewController::OnLoadComplete(CancellationToken) {
	disposables.Add(resolver.Reference<IGameplayWriter>().HoldCaptureTime());
	// Not awaited, since it waits for the view to become active and would hold up the end of
	// loading.
	PlayFirstPrompt().Forget();
	co_return;
}

Task<> InteractionPromptPopupViewController::CloseAsync(CancellationToken cancellation) {
	if (view) view->HideHand();
	return AnimatedPopupViewController::CloseAsync(std::move(cancellation));
}

Task<> InteractionPromptPopupViewController::PlayFirstPrompt() {
	co_await WaitUntil([this] { return view && view->isActive(); }, disposeToken());
	co_await PlayPrompt(0);
}

Task<> InteractionPromptPopupViewController::PlayPrompt(std::size_t index) {
	// With three targets, index 3 is reached by the third tap. An empty list counts as followed at
	// once.
	followed_ = index >= clickableGetters.size();
	if (followed_) co_return Close();
	// Runs also if a getter throws.
	bool shown = false;
	// Covers each way out before shown is set, so the player is not left behind the overlay with
	// nothing to tap.
	const ScopeExit giveUp([&] {
		if (shown || closed()) return;
		gaveUp_ = true;
		Close();
	});

	if (delay) co_await WaitOutDelay(index);
	// Lifted before the search, so the script's block does not remain if the target never appears.
	if (auto* events = CustomEventSystem::Instance()) events->UnblockProcessing(InteractionBlocker);
	const Ref<IClickable> target = co_await FindTarget(index);
	if (!target) co_return AppLogger::Warn(Format("The target of prompt {0} did not appear", static_cast<int>(index)));
	// With two flags and four targets, indexes 2 and 3 use flag 1. There must be at least one
	// flag.
	view->TriggerPrompt(handFlags[std::min(index, handFlags.size() - 1)], target,
		WhileAlive(this, [this, index] { PlayPrompt(index + 1).Forget(); }));
	shown = true;
}

Task<> InteractionPromptPopupViewController::WaitOutDelay(std::size_t index) {
	view->HideHand();
	const InputBlock block("InteractionPromptDelay");
	for (int attempt = 0; attempt < MaxAttempts && !clickableGetters[index](); ++attempt)
		co_await Delay(delay->totalSeconds(), disposeToken());
	// Happens even if the target was there from the start, to give it time to come to rest.
	co_await Delay(delay->totalSeconds(), disposeToken());
}

Task<Ref<IClickable>> InteractionPromptPopupViewController::FindTarget(std::size_t index) {
	Ref<IClickable> target = clickableGetters[index]();
	if (!target) view->HideHand();
	for (double waited = 0; !target && waited < TargetTimeout; waited += Clock().frameTime) {
		co_await NextFrame(disposeToken());
		target = clickableGetters[index]();
	}
	co_return target;
}

} // namespace critters
