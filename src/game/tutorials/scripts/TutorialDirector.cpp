/*
 * Provides the steps of a tutorial script as tasks: dialogues, a hand that points at clickables,
 * and waits for the game. The waits use the token of this object, so Dispose cancels a script
 * wherever it is waiting. Until waits without limit, for things that are up to the player, while
 * Expect throws TutorialInterrupted after Timeout. Popups are remembered so that Dispose can
 * dismiss them, and two flags record which locks ReleaseHolds has to undo.
 */
#include "game/tutorials/scripts/TutorialDirector.h"

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/campaign/screens/CampaignGameplayViewController.h"
#include "game/campaign/screens/boss/IBossButtonViewController.h"
#include "game/campaign/screens/capture/CaptureModeViewController.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/icons/IAsyncSpriteProvider.h"
#include "game/icons/SpriteAddressableHandler.h"
#include "game/party/screens/slots/PartySlotsViewController.h"
#include "game/rules/MenuTabType.h"
#include "game/shell/menu/MenuTabViewController.h"
#include "game/tutorials/screens/InteractionPromptPopupViewController.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "game/ui/widgets/InputBlock.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/assets/AssetKey.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

Task<> TutorialDirector::Say(Speaker speaker, Line line) {
	return Speak(PortraitOf(speaker), speaker.nameKey, std::move(line), false);
}

// The line is copied and not moved: its critter is read for other arguments of the same call, and
// their order of evaluation is not fixed.
Task<> TutorialDirector::CritterSays(Line line) { return Speak(line.about, line.about->name(), line, true); }

Task<> TutorialDirector::Speak(
	std::shared_ptr<IAsyncSpriteProvider> portrait, std::string nameKey, Line line, bool isCritter) {
	std::vector<std::string> arguments;
	if (line.about) arguments.push_back(line.about->name());
	const auto dialogue = popupFactory.CreateDialoguePopup(
		portrait, nameKey, line.text, arguments, line.voice, line.enqueue, isCritter, line.show);
	popups.push_back(dialogue);
	co_await Until([&] { return dialogue->closed(); });
}

std::shared_ptr<SpriteAddressableHandler> TutorialDirector::PortraitOf(const Speaker& speaker) {
	// Creates an empty entry for a new sprite, which the next line fills through the reference.
	// Later lines of the same speaker reuse the handler until Dispose.
	auto& portrait = portraits[speaker.sprite];
	if (!portrait) portrait = Make<SpriteAddressableHandler>(AssetKey(speaker.sprite));
	return portrait;
}

PopupFactory::Popup TutorialDirector::ShowHand(std::vector<Target> targets, const Hand& hand) {
	// Zero or less means that no delay is passed on; 0.25 becomes a time span of a quarter of a
	// second.
	const auto delay = hand.delay > 0 ? std::optional(TimeSpan::FromSeconds(hand.delay)) : std::nullopt;
	auto prompt = popupFactory.CreateInteractionPromptPopup(
		std::move(targets), hand.enqueue, hand.show, HandFlags::None, hand.flags, delay);
	popups.push_back(prompt);
	return prompt;
}

Task<> TutorialDirector::PointAt(std::vector<Target> targets, Hand hand) {
	// The targets are copied, since they are needed again if the hand has to be repeated.
	const auto prompt = std::dynamic_pointer_cast<InteractionPromptPopupViewController>(ShowHand(targets, hand));
	co_await Until([&] { return prompt->closed(); });
	if (prompt->followed()) co_return;
	if (prompt->gaveUp()) throw TutorialInterrupted("the hand found nothing to point at");
	// Another popup has closed all others. A hand that was enqueued points at the campaign screen, so it can be shown
	// again.
	if (!hand.enqueue) throw TutorialInterrupted("another popup has closed the hand");
	// The new hand gets the whole list again, including targets that were already followed.
	co_await PointAt(std::move(targets), std::move(hand));
}

Task<> TutorialDirector::PointLater(Target target, HandFlags flags) {
	// Enqueued, so PointAt repeats the hand if another popup closes it, and does not throw.
	return PointAt({std::move(target)}, {.flags = {flags}, .enqueue = true});
}

TutorialDirector::Target TutorialDirector::Tab(MenuTabType tab) const {
	// Captures the menu bar and not this object. The button is looked up at each call.
	return [menuBar = screen.menuBar, tab] { return menuBar->GetButton(tab); };
}

TutorialDirector::Target TutorialDirector::BossButton() const {
	// The controller is fetched now, but its button only when the target is called.
	return [boss = screen.gameplay->bossButtonViewController()] { return boss->bossButton(); };
}

TutorialDirector::Target TutorialDirector::CaptureButton() const {
	return [capture = screen.gameplay->captureModeViewController()] { return capture->captureButton(); };
}

TutorialDirector::Target TutorialDirector::PartyButton() const {
	return [slots = screen.partySlots] { return slots->partyButton(); };
}

Task<> TutorialDirector::Pause(std::string blocker, double seconds) {
	// Lives as long as the coroutine, so input is also unblocked if the delay is cancelled.
	const InputBlock block(std::move(blocker));
	co_await Delay(seconds, token());
}

Task<> TutorialDirector::BlockUntil(std::string blocker, std::function<bool()> condition) {
	// The name is copied because it also serves as the text of the timeout.
	const InputBlock block(blocker);
	co_await Expect(blocker, std::move(condition));
}

Task<> TutorialDirector::Expect(std::string what, std::function<bool()> condition) {
	// The condition is tested before the time, so one that already holds costs no frame, and one
	// that is met in the last frame still counts. At 0.02 seconds a frame, 50 frames add up to one
	// second.
	for (double waited = 0; !condition(); waited += Clock().frameTime) {
		if (waited >= Timeout) throw TutorialInterrupted("timeout of " + what);
		co_await NextFrame(token());
	}
}

Task<> TutorialDirector::Until(std::function<bool()> condition) {
	if (!condition()) co_await WaitUntil(condition, token());
}

Task<> TutorialDirector::UntilDismissed(PopupFactory::Popup popup) {
	return Until([popup] { return popup->dismissed(); });
}

Task<> TutorialDirector::UntilUncovered(PopupFactory::Popup popup) {
	// Also ends when the popup is closed, since it would then not come to the top again.
	return Until([this, popup] { return popup->closed() || topPopup() == popup; });
}

Task<> TutorialDirector::UntilNoPopupIsShown() {
	// Another popup may open during the gap, so the top is checked again after the pause.
	do {
		co_await Until([this] { return !topPopup(); });
		co_await Pause("wait_for_next_popup", PopupStackViewController::GapBetweenPopups);
	} while (topPopup());
}

Task<> TutorialDirector::UntilBattleStarts(std::function<bool(BattleType)> matches) {
	bool hasStarted = false;
	// Only battles that start after this call count. Once one matches, later ones cannot reset the
	// flag.
	const Token binding = gameplay.onBattleStartBinder().Bind([&](BattleType type) { hasStarted |= matches(type); });
	// The binding refers to locals, so it has to end with them, also when the wait is cancelled.
	const ScopeExit unbind([&] { binding->Dispose(); });
	co_await Until([&] { return hasStarted; });
}

PopupFactory::Popup TutorialDirector::topPopup() const { return screen.popupStack->topPopup(); }

void TutorialDirector::DisableEscape() {
	holdsEscape = true;
	screen.popupStack->SetEscapeDisabled(true);
}

void TutorialDirector::KeepWalking() {
	holdsWalking = true;
	gameplay.SetInfiniteWalkingEnabled(true);
}

void TutorialDirector::ReleaseHolds() {
	// The exchange undoes a lock only if this object holds it. Repeated calls therefore do not
	// touch a lock that another tutorial has set since.
	if (std::exchange(holdsEscape, false)) screen.popupStack->SetEscapeDisabled(false);
	if (std::exchange(holdsWalking, false)) gameplay.SetInfiniteWalkingEnabled(false);
}

void TutorialDirector::Dispose() {
	// Cancelled before the popups are dismissed. Otherwise PointAt could take its closed hand for
	// an interruption and show a new one.
	disposeTokenSource.Cancel();
	ReleaseHolds();
	// The list is emptied first, so that a popup added during a dismissal cannot disturb the loop.
	// Entries are weak and may have expired.
	for (const auto& each : std::exchange(popups, {})) {
		if (const auto popup = each.lock(); popup && !popup->dismissed()) popup->Dismiss();
	}
	for (const auto& [address, portrait] : portraits) portrait->Dispose();
}

} // namespace critters
