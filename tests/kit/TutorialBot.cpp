/*
 * Plays the game through a TestPlayer in ticks of 0.3 seconds until a condition holds. Each tick
 * waits, checks for a stall and then does the first thing that applies: follow the tutorial, close
 * a popup, or capture and fight. The popup stack decides between these, and the event system tells
 * whether input is accepted. Begin or BeginAt has to come first, since the ticks need a running
 * game.
 */
#include "kit/TutorialBot.h"

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/dialogue/screens/DialoguePopupViewController.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/requests/IBrokerReader.h"
#include "game/save/storages/TutorialStorage.h"
#include "game/tutorials/ITutorialReader.h"
#include "game/tutorials/screens/InteractionPromptPopupViewController.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "kit/SaveBuilder.h"
#include "kit/ScreenQuery.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/ui/CustomEventSystem.h"

namespace {

constexpr double TickTime = 0.3;  // seconds
constexpr double ReadingTime = 1.5; // before a popup is closed
constexpr double TrainingTime = 60; // of waves, before the next attempt at a boss that has won
// Longer than the director's own timeout, so that this one passes first.
constexpr double StallTimeout = TutorialDirector::Timeout + 2;

} // namespace

TutorialBot::TutorialBot(std::string name) : name(std::move(name)) {
	player.seesTutorials = player.seesDailyOffer = true;
	logBinding = Log::lines().Bind([this](const LogLine& line) {
		if (line.message.contains("Gave up the tutorial")) givenUp = line.message;
	});
}

// The handler captures this, so it must not outlive the bot.
TutorialBot::~TutorialBot() { logBinding->Dispose(); }

void TutorialBot::Begin(int starter, const TestPlayer::Prepare& prepare) {
	givenUp.clear();
	player.Start(PreparedSave::Nothing, prepare);
	// A prepared save may skip the choice of a starter; then there is nothing to tap.
	if (!player.Sees("NewGameView")) return;
	player.Tap("NewGameView/Skip");
	player.Tap("Starter" + std::to_string(starter));
	player.Wait(1);
	player.Tap("Confirm");
	player.WaitUntilGone("NewGameView");
}

void TutorialBot::BeginAt(const std::string& tutorialKey, const TestPlayer::Prepare& prepare) {
	player.seesDailyOffer = false;
	player.Start(PreparedSave::AfterLessons, [&](SaveBuilder& save) {
		save.Load<TutorialStorage>().tutorials.Set(tutorialKey, 0);
		// Runs last, so the test can still override the tutorial's entry.
		prepare(save);
	});
}

void TutorialBot::PlayUntil(std::string_view description, const Condition& condition, double limit) {
	// Counts only TickTime for each tick. The extra waits before taps are not included, so more
	// game time than the limit can pass.
	for (double played = 0; played < limit && !condition(); played += TickTime) Tick();
	// The limit of 0 leaves no time to wait: this only turns an unmet condition into a failure.
	player.WaitUntil(description, condition, 0);
	CheckForStall();
}

void TutorialBot::Finish(const std::string& tutorialKey, double limit) {
	PlayUntil("the end of " + tutorialKey, [&] { return HasFinished(tutorialKey); }, limit);
}

void TutorialBot::PlayUntilFree() {
	PlayUntil("a free screen", [this] { return IsFree(); }, 120);
}

bool TutorialBot::HasFinished(const std::string& tutorialKey) {
	return player.Get<ITutorialReader>().IsTutorialDone(tutorialKey);
}

bool TutorialBot::IsFree() {
	const auto& stack = player.Get<PopupFactory>().popupStack();
	return !stack->hasActivePopups() && !stack->escapeDisabled() && CustomEventSystem::Instance()->isProcessing();
}

void TutorialBot::Tick() {
	player.Wait(TickTime, frameTime);
	CheckForStall();
	if (losesFirstTries) LoseFirstTry();
	if (onTick) onTick();
	if (FollowTutorial()) return;
	if (player.Get<PopupFactory>().popupStack()->hasActivePopups()) return ClosePopup();
	const bool hasBell = player.Get<IBrokerReader>().Get(ItemType::TamingCharm) > 0;
	TapIfFree(hasBell ? "CaptureModeView/Capture" : "CaptureModeView/Skip");
	StartBossFight();
}

void TutorialBot::CheckForStall() {
	const auto hand = std::dynamic_pointer_cast<InteractionPromptPopupViewController>(
		player.Get<PopupFactory>().popupStack()->topPopup());
	const bool isVeilEmpty = hand && !(hand->view && hand->view->copy());
	// One good tick resets the sum, so only an unbroken stall counts. A hand without a view or a
	// copy gives the player nothing to tap.
	stalledFor = isVeilEmpty || !CustomEventSystem::Instance()->isProcessing() ? stalledFor + TickTime : 0;
	player.WaitUntil("something to tap", [this] { return stalledFor < StallTimeout; }, 0);
	player.WaitUntil("a whole lesson: " + givenUp, [this] { return lessonsMayBeGivenUp || givenUp.empty(); }, 0);
}

void TutorialBot::LoseFirstTry() {
	const BattleType type = player.Get<IGameplayReader>().onBattleStartBinder().value();
	if (type != BattleType::Boss && type != BattleType::Capture) return;
	const std::string place = player.Sees("DungeonModeView") ? "dungeon"
															 : player.Get<IPlayerCacheReader>().currentStage().ToText();
	// insert() reports true only for a new entry, so each boss stage is lost once. All dungeon
	// bosses share one entry, and so do all captures.
	if (battlesTried.insert(type == BattleType::Boss ? place : "wild critter").second) SharedLessons::ForceDefeat();
}

// The offset gives three digits while steps is below 900, so the pictures sort by name in the
// order they were taken.
void TutorialBot::CountStep() { player.Picture(name + "-" + std::to_string(100 + steps++)); }

void TutorialBot::StartBossFight() {
	if (!player.CanTap("BossButton")) return;
	const std::string boss = player.Get<IPlayerCacheReader>().currentStage().ToText();
	trainingLeft -= TickTime;
	// A new boss is tried at once. The same one waits until about 200 ticks (60 / 0.3) with a
	// reachable button have passed.
	if (boss == lastBoss && trainingLeft > 0) return;
	if (!TapIfFree("BossButton")) return;
	lastBoss = boss;
	trainingLeft = TrainingTime;
}

bool TutorialBot::TapIfFree(std::string_view button) {
	if (!player.CanTap(button)) return false;
	// A tutorial's hand may be about to appear.
	player.Wait(TickTime, frameTime);
	// Both checks are repeated because a popup may have opened during the wait.
	return IsFree() && TryTap(button);
}

// Taps immediately, since the element may be gone in the next frame.
bool TutorialBot::TryTap(std::string_view button) {
	if (!player.CanTap(button)) return false;
	for (const Object* candidate : ScreenQuery::Find(button)) {
		const ScreenQuery::Aim aim = ScreenQuery::AimAt(*candidate);
		// Several objects can match the selector; the first one that nothing covers gets the
		// single tap.
		if (!aim.obstacle.empty()) continue;
		player.TapAt(aim.point);
		break;
	}
	return true;
}

bool TutorialBot::FollowTutorial() {
	const auto top = player.Get<PopupFactory>().popupStack()->topPopup();
	std::string target = "DialoguePopupView/Continue";
	if (const auto hand = std::dynamic_pointer_cast<InteractionPromptPopupViewController>(top)) {
		// The hand is not ready yet. Returning true ends the tick without closing the popup, while
		// CheckForStall limits how long this can last.
		if (!hand->view || !hand->view->copy()) return true;
		target = "InteractionPromptPopupView/Target/" + hand->view->copy()->object().name();
	} else if (!std::dynamic_pointer_cast<DialoguePopupViewController>(top)) {
		return false;
	}
	// If beforeStep returns true, it has handled this step and the bot does not tap.
	if (!player.CanTap(target) || (beforeStep && beforeStep())) return true;
	player.Wait(TickTime, frameTime);
	if (!player.CanTap(target)) return true;
	CountStep();
	TryTap(target);
	return true;
}

void TutorialBot::ClosePopup() {
	const auto top = player.Get<PopupFactory>().popupStack()->topPopup();
	const bool isSame = top == lastPopup.lock();
	lastPopup = top;
	// A popup that has just come to the top starts at 0 and is closed about five ticks later (1.5
	// / 0.3). Blocked input starts the count again.
	popupAge = isSame && CustomEventSystem::Instance()->isProcessing() ? popupAge + TickTime : 0;
	if (popupAge < ReadingTime) return;
	// If the popup survives this attempt, the next one comes only after another full reading time.
	popupAge = 0;
	if (beforeStep && beforeStep()) return;
	CountStep();
	// These buttons take precedence over Escape, which is the fallback for other popups.
	for (const char* button : {"CharacterPresenterView/Keep", "DexPopupView/Close", "DungeonVictoryPopupView/Continue",
			 "AfkRewardsPopupView/Collect", "RateUsPopupView/Star4"}) {
		if (TryTap(button)) return;
	}
	// Kept to find out after Escape whether the same popup is still open and on top.
	const auto popup = player.Get<PopupFactory>().popupStack()->topPopup();
	player.Back();
	player.Step(2);
	// Some popups close only by a tap on the screen.
	if (!popup->closed() && popup == player.Get<PopupFactory>().popupStack()->topPopup()) player.TapAt({540, 1700});
}
