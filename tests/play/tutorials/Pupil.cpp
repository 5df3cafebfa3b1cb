#include "play/tutorials/Pupil.h"

#include "engine/scene/World.h"
#include "engine/ui/CustomEventSystem.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/dialogue/screens/DialoguePopupViewController.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/tutorials/ITutorialReader.h"
#include "game/tutorials/screens/InteractionPromptPopupViewController.h"
#include "game/ui/popups/IPopup.h"
#include "game/ui/popups/PopupFactory.h"
#include "kit/PreparedSave.h"
#include "kit/TestPlayer.h"

#include "game/ui/popups/stack/PopupStackViewController.h"

namespace {
constexpr double GlanceTime = 0.3;   // seconds
constexpr double ReadingTime = 1.5; // before a popup is put away
} // namespace

Pupil::Pupil(std::string name) : name(std::move(name)) { player.seesTutorials = true; }

void Pupil::Begin(int starter, const TestPlayer::Prepare& prepare) {
	player.Start(PreparedSave::Nothing, prepare);
	player.Tap("NewGameView/Skip");
	player.Tap("Starter" + std::to_string(starter));
	player.Wait(1);
	player.Tap("Confirm");
	player.WaitUntilGone("NewGameView");
}

void Pupil::PlayUntil(std::string_view description, const Condition& condition, double limit) {
	for (double played = 0; played < limit && !condition(); played += GlanceTime) Glance();
	player.WaitUntil(description, condition, 0);
}

void Pupil::Finish(const std::string& tutorialKey, double limit) {
	PlayUntil("the end of " + tutorialKey, [&] { return HasFinished(tutorialKey); }, limit);
}

bool Pupil::HasFinished(const std::string& tutorialKey) {
	return player.Get<ITutorialReader>().IsTutorialDone(tutorialKey);
}

bool Pupil::IsFree() {
	const auto& stack = player.Get<PopupFactory>().popupStack();
	return !stack->hasActivePopups() && !stack->escapeDisabled() && CustomEventSystem::Instance()->isProcessing();
}

void Pupil::Glance() {
	player.Wait(GlanceTime, 0.1);
	if (Obey()) return;
	if (player.Get<PopupFactory>().popupStack()->hasActivePopups()) return PutPopupAway();
	TapUnasked("CaptureModeView/Capture");
	TapUnasked("BossButton");
}

void Pupil::TapUnasked(std::string_view button) {
	if (!player.CanTap(button)) return;
	// A hand may be on its way.
	player.Wait(GlanceTime, 0.1);
	if (IsFree() && player.CanTap(button)) player.Tap(button);
}

bool Pupil::Obey() {
	const auto top = player.Get<PopupFactory>().popupStack()->topPopup();
	std::string target = "DialoguePopupView/Continue";
	if (const auto hand = std::dynamic_pointer_cast<InteractionPromptPopupViewController>(top)) {
		if (!hand->view || !hand->view->copy()) return true;
		target = "InteractionPromptPopupView/Target/" + hand->view->copy()->object().name();
	} else if (!std::dynamic_pointer_cast<DialoguePopupViewController>(top)) {
		return false;
	}
	if (!player.CanTap(target) || (beforeStep && beforeStep())) return true;
	player.Wait(0.3, 0.1);
	if (!player.CanTap(target)) return true;
	player.Picture(name + "-" + std::to_string(100 + steps++));
	player.Tap(target);
	return true;
}

void Pupil::PutPopupAway() {
	const IPopup* top = player.Get<PopupFactory>().popupStack()->topPopup().get();
	popupAge = top == std::exchange(lastPopup, top) && CustomEventSystem::Instance()->isProcessing()
		? popupAge + GlanceTime
		: 0;
	if (popupAge < ReadingTime) return;
	popupAge = 0;
	for (const char* button : {"CharacterPresenterView/Keep", "DexPopupView/Close", "DungeonVictoryPopupView/Continue",
			 "AfkRewardsPopupView/Collect", "RateUsPopupView/Star4"}) {
		if (player.CanTap(button)) return player.Tap(button);
	}
	const auto popup = player.Get<PopupFactory>().popupStack()->topPopup();
	player.Back();
	player.Step(2);
	// "Tap to go on".
	if (!popup->closed() && popup == player.Get<PopupFactory>().popupStack()->topPopup()) player.TapAt({540, 1700});
}
