/*
 * Plays by repeated glances until a condition holds. A glance lets a little game time pass, checks
 * that the game has not kept the player waiting too long, and then acts on what is on top: a hand
 * or dialogue is obeyed, another popup is put away after a while, and only without popups are the
 * capture and boss buttons tried. Waits are counted in steps of GlanceTime, so their counters
 * advance per call and not by measured time.
 */
#include "kit/Pupil.h"

#include "engine/Log.h"
#include "engine/ui/CustomEventSystem.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/dialogue/screens/DialoguePopupViewController.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/save/TutorialStorage.h"
#include "game/tutorials/ITutorialReader.h"
#include "game/tutorials/screens/InteractionPromptPopupViewController.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "kit/SaveBuilder.h"
#include "kit/ScreenQuery.h"

namespace {

constexpr double GlanceTime = 0.3;  // seconds
constexpr double ReadingTime = 1.5; // before a popup is closed
constexpr double TrainingTime = 60; // of waves, before the next attempt at a boss that has won
constexpr double LongestWait = TutorialDirector::Timeout + 2;

} // namespace

Pupil::Pupil(std::string name) : name(std::move(name)) {
	player.seesTutorials = player.seesDailyOffer = true;
	logBinding = Log::lines().Bind([this](const LogLine& line) {
		if (line.message.contains("Gave up the tutorial")) givenUp = line.message;
	});
}

Pupil::~Pupil() { logBinding->Dispose(); }

void Pupil::Begin(int starter, const TestPlayer::Prepare& prepare) {
	givenUp.clear();
	player.Start(PreparedSave::Nothing, prepare);
	if (!player.Sees("NewGameView")) return;
	player.Tap("NewGameView/Skip");
	player.Tap("Starter" + std::to_string(starter));
	player.Wait(1);
	player.Tap("Confirm");
	player.WaitUntilGone("NewGameView");
}

void Pupil::BeginAt(const std::string& tutorialKey, const TestPlayer::Prepare& prepare) {
	player.seesDailyOffer = false;
	player.Start(PreparedSave::AfterLessons, [&](SaveBuilder& save) {
		save.Load<TutorialStorage>().tutorials.Set(tutorialKey, 0);
		prepare(save);
	});
}

void Pupil::PlayUntil(std::string_view description, const Condition& condition, double limit) {
	// Counts GlanceTime per round, although a round that taps waits longer, so the default limit
	// of 1200 allows about 4000 glances and not exactly 1200 seconds of play.
	for (double played = 0; played < limit && !condition(); played += GlanceTime) Glance();
	player.WaitUntil(description, condition, 0);
	CheckPatience();
}

void Pupil::Finish(const std::string& tutorialKey, double limit) {
	PlayUntil("the end of " + tutorialKey, [&] { return HasFinished(tutorialKey); }, limit);
}

void Pupil::PlayUntilFree() {
	PlayUntil("a free screen", [this] { return IsFree(); }, 120);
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
	CheckPatience();
	if (losesFirstTries) LoseFirstTry();
	if (onGlance) onGlance();
	if (Obey()) return;
	if (player.Get<PopupFactory>().popupStack()->hasActivePopups()) return PutPopupAway();
	TapUnasked("CaptureModeView/Capture");
	CallBoss();
}

void Pupil::CheckPatience() {
	const auto hand = std::dynamic_pointer_cast<InteractionPromptPopupViewController>(
		player.Get<PopupFactory>().popupStack()->topPopup());
	const bool isVeilEmpty = hand && !(hand->view && hand->view->copy());
	// Empty veils and blocked input share one counter, so one following the other adds up. It
	// returns to 0 once neither holds.
	keptWaiting = isVeilEmpty || !CustomEventSystem::Instance()->isProcessing() ? keptWaiting + GlanceTime : 0;
	player.WaitUntil("something to tap", [this] { return keptWaiting < LongestWait; }, 0);
	player.WaitUntil("a whole lesson: " + givenUp, [this] { return lessonsMayBeGivenUp || givenUp.empty(); }, 0);
}

void Pupil::LoseFirstTry() {
	const BattleType type = player.Get<IGameplayReader>().onBattleStartBinder().value();
	if (type != BattleType::Boss && type != BattleType::Capture) return;
	const std::string place = player.Sees("DungeonModeView") ? "dungeon"
															 : player.Get<IPlayerCacheReader>().currentStage().ToText();
	// The insertion tells whether the key is new, so a defeat is forced once per key. All wild
	// critters share one key and so do all dungeon bosses, while each campaign stage has its own.
	if (battlesTried.insert(type == BattleType::Boss ? place : "wild critter").second) SharedLessons::ForceDefeat();
}

void Pupil::CountStep() { player.Picture(name + "-" + std::to_string(100 + steps++)); }

void Pupil::CallBoss() {
	if (!player.CanTap("BossButton")) return;
	const std::string boss = player.Get<IPlayerCacheReader>().currentStage().ToText();
	trainingLeft -= GlanceTime;
	// The boss of a new stage is called at once. The same one must wait until trainingLeft has run
	// out, at 0.3 per glance with the button in reach, so 60 seconds take about 200 such glances.
	if (boss == lastBoss && trainingLeft > 0) return;
	if (!TapUnasked("BossButton")) return;
	lastBoss = boss;
	trainingLeft = TrainingTime;
}

bool Pupil::TapUnasked(std::string_view button) {
	if (!player.CanTap(button)) return false;
	// A tutorial's hand may be about to appear.
	player.Wait(GlanceTime, 0.1);
	return IsFree() && TryTap(button);
}

// Taps immediately, since the element may be gone in the next frame.
bool Pupil::TryTap(std::string_view button) {
	if (!player.CanTap(button)) return false;
	for (const Object* candidate : ScreenQuery::Find(button)) {
		const ScreenQuery::Aim aim = ScreenQuery::AimAt(*candidate);
		if (!aim.obstacle.empty()) continue;
		player.TapAt(aim.point);
		break;
	}
	return true;
}

// True also when nothing was tapped, as long as a hand or dialogue is on top, so that Glance does
// not go on to put it away.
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
	CountStep();
	TryTap(target);
	return true;
}

void Pupil::PutPopupAway() {
	const auto top = player.Get<PopupFactory>().popupStack()->topPopup();
	const bool isSame = top == lastPopup.lock();
	lastPopup = top;
	// Grows only while the same popup stays on top and input is taken. A new popup starts at 0 and
	// reaches 1.5 after about five more glances of 0.3.
	popupAge = isSame && CustomEventSystem::Instance()->isProcessing() ? popupAge + GlanceTime : 0;
	if (popupAge < ReadingTime) return;
	// A popup that outlasts this attempt gets the full reading time again before the next one.
	popupAge = 0;
	if (beforeStep && beforeStep()) return;
	CountStep();
	for (const char* button : {"CharacterPresenterView/Keep", "DexPopupView/Close", "DungeonVictoryPopupView/Continue",
			 "AfkRewardsPopupView/Collect", "RateUsPopupView/Star4"}) {
		if (TryTap(button)) return;
	}
	// Held across the back key, so that the tap below happens only if this same popup is still
	// open and on top, not one that has opened since.
	const auto popup = player.Get<PopupFactory>().popupStack()->topPopup();
	player.Back();
	player.Step(2);
	// Some popups close only by a tap on the screen.
	if (!popup->closed() && popup == player.Get<PopupFactory>().popupStack()->topPopup()) player.TapAt({540, 1700});
}
