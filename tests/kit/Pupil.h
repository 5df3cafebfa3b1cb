#pragma once

#include "base/events/BindToken.h"
#include "kit/TestPlayer.h"

#include <set>

class IPopup;

// A player who does as told: follows the hand, answers dialogues, puts other popups away, captures and calls bosses.
// The play fails when it is kept waiting, by blocked input or a veil without a target, or when a lesson is given up.
class Pupil {
public:
	using Condition = std::function<bool()>;

	// Leaves the game closed. With PICTURES set, each step is saved under that name.
	explicit Pupil(std::string name);
	~Pupil();

	// Starts the game, and goes through the story to the campaign if the save has no starter yet.
	void Begin(int starter = 1, const TestPlayer::Prepare& prepare = {});
	// From a save after the lessons, in which that one is still to come.
	void BeginAt(const std::string& tutorialKey, const TestPlayer::Prepare& prepare);
	void PlayUntil(std::string_view description, const Condition& condition, double limit = 1200);
	void Finish(const std::string& tutorialKey, double limit = 1200);
	void PlayUntilFree();
	bool HasFinished(const std::string& tutorialKey);
	// No popup, no blocked input, and the back key works.
	bool IsFree();
	// False when it is out of reach.
	bool TryTap(std::string_view button);

	TestPlayer player{TestPlayer::Closed{}};
	// Runs before each step: a tap on a hand, or the answer to a dialogue or another popup. True when it has changed
	// the scene.
	Condition beforeStep;
	// Runs a few times a second.
	std::function<void()> onGlance;
	// Makes the party lose its first try at each boss, the first wild critter and the first dungeon.
	bool losesFirstTries = false;
	// For a player who strays.
	bool lessonsMayBeGivenUp = false;
	int steps = 0;

private:
	void Glance();
	void CheckPatience();
	void LoseFirstTry();
	bool Obey();
	void PutPopupAway();
	void CallBoss();
	bool TapUnasked(std::string_view button);
	void CountStep();

	const std::string name;
	Token logBinding;
	std::string givenUp; // the log's line
	std::set<std::string> battlesTried;
	std::weak_ptr<IPopup> lastPopup;
	double popupAge = 0; // seconds
	double keptWaiting = 0;
	std::string lastBoss; // its stage
	double trainingLeft = 0;
};
