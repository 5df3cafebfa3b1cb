/*
 * Takes a new player from the first speech to the main view. OnLoadComplete fills the cards, binds
 * the buttons and plays step 0. The buttons then move currentIntroStep on until it reaches the
 * view's number of speech steps, which turns on showingCritterSelection. From there Set records a
 * choice, and ConfirmSelection, which selectionComplete lets through once, starts
 * HandOverToMainView. That task ends by disposing this controller.
 */
#include "game/newgame/screens/NewGameViewController.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/cards/CharacterCardViewController.h"
#include "game/data/FeatureFlags.h"
#include "game/data/IRemoteConfig.h"
#include "game/events/GameRestartEvent.h"
#include "game/newgame/NewGameService.h"
#include "game/shell/PreloaderViewController.h"
#include "game/shell/audio/AudioViewController.h"
#include "game/skills/screens/tab/CharacterSkillsViewController.h"
#include "game/sound/MusicTrack.h"
#include "game/tutorials/TutorialService.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/tasks/TaskGroups.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/engine/ui/Button.h"

namespace critters {

namespace {

constexpr double FirstStepDelay = 0.25;
constexpr double SpeechDelay = 0.2;
constexpr double CelebrationTime = 2.2;
constexpr double PreloaderFadeTime = 0.6;

} // namespace

NewGameViewController::NewGameViewController(ViewControllerContext& context) : ViewController(context) {
	disposables.AddPart(selectedCharacterEvent);
	disposables.Add(GameRestartEvent::Bind(this, &NewGameViewController::Dispose));
}

Task<> NewGameViewController::OnLoadComplete(CancellationToken cancellation) {
	// Clears the value that SkipTutorials writes, so a skip in an earlier new game does not carry
	// over to this one.
	Preferences::Current().SetInteger(TutorialService::SkipPreference, 0);
	co_await SetupCards(cancellation);
	view->ShowSkipFtueButton(remoteConfig.featureFlags().skipFtueEnabled);
	Own(viewControllerFactory.CreateCharacterSkills(
		SharedFrom(this), nullptr, view->characterSkillsView, CharacterSkillsViewType::NewGame));
	// Comes after SetupCards, so the screen is not uncovered while its cards are still empty.
	preloader.Hide();
	BindView();
	audioViewController.PlayBackgroundMusic(MusicTrackId::Intro, true);
	co_await Delay(FirstStepDelay, cancellation);
	PlayStep(0);
}

// The starter at index i gets the card in CardHolder(i), and Set later uses the same index. Three
// starters give six loads, a card and a character each, which are awaited together.
Task<> NewGameViewController::SetupCards(CancellationToken cancellation) {
	starterCharacters = newGameService.CreateStarterCharacters();
	std::vector<std::shared_ptr<CharacterCardViewController>> cards;
	std::vector<AnyTask> loads;
	for (std::int32_t index = 0; const auto& starter : starterCharacters) {
		cards.push_back(Own(viewControllerFactory.CreateCharacterCard()));
		loads.push_back(cards.back()->Load(&view->CardHolder(index++), cancellation));
		loads.push_back(Own(starter)->UntilIsLoaded(cancellation));
	}
	co_await WhenAll(std::move(loads));
	// Stops here if the screen was cancelled during the loads, before the cards are touched.
	cancellation.ThrowIfCancelled();
	for (std::size_t index = 0; index < cards.size(); ++index) {
		cards[index]->SetCharacter(starterCharacters[index]);
		cards[index]->MatchParentSize();
	}
}

void NewGameViewController::BindView() {
	// A tap completes the text of the current step. During the selection currentIntroStep is no
	// longer a playable step, so it must not reach FinishStep.
	disposables.Add(view->backgroundButton->clicked().Bind(this, [this] {
		if (!showingCritterSelection) view->FinishStep(currentIntroStep);
	}));
	// Skip jumps to the number of steps, which PlayStep treats as the end of the introduction.
	disposables.Add({view->continueButton->clicked().Bind(this, [this] { PlayStep(currentIntroStep + 1); }),
		view->skipButton->clicked().Bind(this, [this] { PlayStep(view->GetSpeechSteps()); }),
		view->onTextPresentationComplete.Bind(view.get(), &NewGameView::ShowContinueButton),
		view->onSelectCritter.Bind(this, &NewGameViewController::Set),
		view->confirmButton->clicked().Bind(this, &NewGameViewController::ConfirmSelection),
		view->skipTutorialsButton->clicked().Bind(this, &NewGameViewController::SkipTutorials)});
}

// After the last step, the player chooses a starter critter.
void NewGameViewController::PlayStep(std::int32_t step) {
	// A late tap on continue or skip must not open the selection panel again or restart a speech.
	if (showingCritterSelection) return;
	currentIntroStep = step;
	audioViewController.StopSpeech();
	// With 4 speech steps, 0 to 3 are played and 4 opens the selection.
	if (step >= view->GetSpeechSteps()) {
		showingCritterSelection = true;
		return view->ShowCritterSelectionPanel();
	}
	view->Play(step);
	audioViewController.PlaySpeechAfter(view->GetClip(step).Load(), TimeSpan::FromSeconds(SpeechDelay));
}

// An invalid index, or a call after the confirmation, turns the confirm button off and keeps the
// earlier choice. With three starters, 0 to 2 are valid, while -1 and 3 are not.
void NewGameViewController::Set(std::int32_t index) {
	const bool isValid = !selectionComplete && index >= 0 && index < std::ssize(starterCharacters);
	view->SwitchConfirmationButton(isValid);
	if (!isValid) return;
	selectedStarterCritter = index;
	const std::shared_ptr<NewCharacterHandler> starter = starterCharacters[static_cast<std::size_t>(index)];
	// The event is set in the callback given to the view, not directly here. WhileAlive ties that
	// callback to the life of this controller.
	view->SetSelectedCritter(starter->sprite(), index, starter->name(),
		WhileAlive(this, [this, starter] { selectedCharacterEvent.Set(starter); }));
}

// Also works during the speeches. If nothing has been selected yet, selectedStarterCritter is
// still 0, so the first starter is taken.
void NewGameViewController::SkipTutorials() {
	if (selectionComplete) return;
	Preferences::Current().SetInteger(TutorialService::SkipPreference, 1);
	tutorialService.SkipFtue();
	ConfirmSelection();
}

void NewGameViewController::ConfirmSelection() {
	// Sets the flag and tests its old value in one step, so a second click cannot save or hand
	// over twice.
	if (std::exchange(selectionComplete, true)) return;
	audioViewController.FadeMusicOut();
	view->PlaySelectionComplete();
	HandOverToMainView().Forget();
}

// Shows the loading screen, which the campaign screen will hide.
Task<> NewGameViewController::HandOverToMainView() {
	const CancellationToken cancellation = disposeToken();
	// Requested before the celebration but awaited after it, so the main view is not created until
	// the choice has gone through.
	Task<> selection = newGameService.SelectStarterCritter(selectedStarterCritter, cancellation);
	co_await Delay(CelebrationTime, cancellation);
	audioViewController.FadeMusicOut();
	preloader.Show();
	co_await Delay(PreloaderFadeTime, cancellation);
	co_await std::move(selection);

	// The main view outlives this screen, so it must not use this screen's cancellation tokens.
	const ScopeExit finally([this] { Dispose(); });
	// The guard above disposes this screen when the load ends, even if it throws. Until then the
	// screen's object still exists and can supply the parent.
	co_await viewControllerFactory.CreateGameView()->Load(viewObject()->parent(), {});
}

} // namespace critters
