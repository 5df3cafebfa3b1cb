#pragma once

#include "kit/TestPlayer.h"
#include "velmora/base/events/BindToken.h"

#include <set>

namespace critters {
class IPopup;
}

// A test player who follows the tutorials: taps what the hand points at, answers dialogues, closes other popups,
// captures critters and starts boss fights. The test fails if the player is kept waiting, by blocked input or by a
// prompt without a target, or if a tutorial is given up.
class TutorialBot {
public:
	using Condition = std::function<bool()>;

	// Does not start the game. If PICTURES is set, a picture of each step is saved under this name.
	explicit TutorialBot(std::string name);
	~TutorialBot();

	// Starts the game. If the save has no starter critter, also plays the introduction until the campaign begins.
	void Begin(int starter = 1, const TestPlayer::Prepare& prepare = {});
	// Starts with a save in which all tutorials except this one are complete.
	void BeginAt(const std::string& tutorialKey, const TestPlayer::Prepare& prepare);
	void PlayUntil(std::string_view description, const Condition& condition, double limit = 1200);
	void Finish(const std::string& tutorialKey, double limit = 1200);
	void PlayUntilFree();
	bool HasFinished(const std::string& tutorialKey);
	// True if there is no popup, input is not blocked, and the back key works.
	bool IsFree();
	// Returns false if the button cannot be reached.
	bool TryTap(std::string_view button);

	TestPlayer player{TestPlayer::Closed{}};
	// Called before each step, which is a tap on the hand's target or the answer to a popup. Returns true if it has
	// changed the scene.
	Condition beforeStep;
	// Called several times a second.
	std::function<void()> onTick;
	// Lets the party lose the first fight against each boss, wild critter and dungeon.
	bool losesFirstTries = false;
	double frameTime = 0.1; // seconds; longer ones are a slow device
	// For a player who does not follow the tutorials.
	bool lessonsMayBeGivenUp = false;
	int steps = 0;

private:
	void Tick();
	void CheckForStall();
	void LoseFirstTry();
	bool FollowTutorial();
	void ClosePopup();
	void StartBossFight();
	bool TapIfFree(std::string_view button);
	void CountStep();

	const std::string name;
	Token logBinding;
	std::string givenUp; // the logged line
	std::set<std::string> battlesTried;
	std::weak_ptr<IPopup> lastPopup;
	double popupAge = 0; // seconds
	double stalledFor = 0;
	std::string lastBoss; // the stage of the boss
	double trainingLeft = 0;
};
