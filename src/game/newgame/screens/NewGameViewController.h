#pragma once

#include "game/newgame/screens/NewGameView.h"
#include "game/ui/controllers/ICharacterSelectionHandler.h"
#include "game/ui/controllers/ViewController.h"
#include "velmora/base/events/BindableEvent.h"

namespace critters {

class AudioViewController;
class NewCharacterHandler;
class NewGameService;
class PreloaderViewController;
class TutorialService;

// Plays the introduction for a new player, lets them choose a starter critter, saves the choice, and opens the main
// view. The skills panel on the screen follows the selection.
class NewGameViewController final : public ViewController<NewGameView>, public ICharacterSelectionHandler {
public:
	explicit NewGameViewController(ViewControllerContext& context);

	IEventBinder<std::shared_ptr<NewCharacterHandler>>& selectedCharacterBinder() override {
		return selectedCharacterEvent;
	}
	// Selects the starter critter with this index.
	void Set(std::int32_t index) override;

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Task<> SetupCards(CancellationToken cancellation);
	void BindView();
	void PlayStep(std::int32_t step);
	void SkipTutorials();
	void ConfirmSelection();
	Task<> HandOverToMainView();

	AudioViewController& audioViewController = Inject();
	NewGameService& newGameService = Inject();
	PreloaderViewController& preloader = Inject();
	TutorialService& tutorialService = Inject();
	std::vector<std::shared_ptr<NewCharacterHandler>> starterCharacters;
	BindableEvent<std::shared_ptr<NewCharacterHandler>> selectedCharacterEvent;
	std::int32_t currentIntroStep = 0;
	std::int32_t selectedStarterCritter = 0;
	bool showingCritterSelection = false;
	bool selectionComplete = false;
};

} // namespace critters
