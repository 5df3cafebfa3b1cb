#pragma once

#include "base/random/Random.h"
#include "kit/TestPlayer.h"

#include <map>
#include <set>

// A monkey test: a seeded random player who taps, drags, goes back, types, pauses, jumps the clock, resizes and
// restarts. It knows no screen. It prefers what it has touched least, so that it finds its way into every corner. The
// test player beneath it fails on any error, exception or restart.
class Monkey {
public:
	Monkey(TestPlayer& player, std::uint64_t seed) : player(player), random(seed) {}

	void Act(int actions);
	// Leaves whatever is open, as a person who wants to see the battle again would. Fails when that cannot be done.
	void ReturnToBattle();
	// The templates of the popups that it has seen.
	const std::set<std::string>& popupsMet() const { return popupsMet_; }

private:
	void ActOnce();
	// Where a touch reaches one of the objects that take presses; anywhere when there is none.
	Vector2 ChooseTarget();
	Vector2 Anywhere();
	void Touch(Vector2 from, Vector2 to, int frames);
	void PressKey(Key key);
	void Scroll();
	void Type();
	void StayAway();
	void Resize();
	void NotePopups();

	TestPlayer& player;
	RandomGenerator random;
	std::map<std::string, int> touches; // by the path of the object
	std::set<std::string> popupsMet_;
};
