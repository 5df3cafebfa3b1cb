#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/ui/popups/IPopup.h"
#include "kit/TestPlayer.h"

// A player who does as told: follows the hand, answers dialogues, puts other popups away, captures and calls bosses.
class Pupil {
public:
	using Condition = std::function<bool()>;

	// Leaves the game closed. With PICTURES set, each hand and dialogue is saved under that name.
	explicit Pupil(std::string name);

	// From an empty folder through the story to the campaign.
	void Begin(int starter = 1, const TestPlayer::Prepare& prepare = {});
	void PlayUntil(std::string_view description, const Condition& condition, double limit = 1200);
	void Finish(const std::string& tutorialKey, double limit = 1200);
	bool HasFinished(const std::string& tutorialKey);
	// No popup, no blocked input, and the back key works.
	bool IsFree();

	TestPlayer player{TestPlayer::Closed{}};
	// Runs before each tap on a hand or a dialogue. True when it has changed the scene.
	Condition beforeStep;
	int steps = 0;

private:
	void Glance();
	bool Obey();
	void PutPopupAway();
	void TapUnasked(std::string_view button);

	const std::string name;
	const IPopup* lastPopup = nullptr;
	double popupAge = 0;
};
