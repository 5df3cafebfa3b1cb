#pragma once

#include "kit/TestPlayer.h"
#include "velmora/base/random/Random.h"

#include <set>
#include <unordered_map>

// A monkey test: a seeded random player who taps, drags, goes back, types, pauses, changes the clock, resizes and
// restarts. It knows no screen except the battle. It prefers objects that it has touched least, so that it reaches all
// screens, and alternates between quick and patient actions. The TestPlayer that it uses fails on every error,
// exception and unexpected restart.
class Monkey {
public:
	Monkey(TestPlayer& player, std::uint64_t seed) : player(player), random(seed) {}

	void Act(int actions);
	// Closes everything that covers the battle, as a player would. Fails if that is not possible.
	void ReturnToBattle();
	// Lets the party fight for a while and starts the boss fight, so that the campaign and its tutorials continue.
	void WatchBattle();
	// The popups that have been open, by template and by controller.
	const std::set<std::string>& popupsMet() const { return popupsMet_; }

private:
	void ActOnce();
	void Hesitate();

	// A point at which a random object can be pressed. Any point if there is none.
	Vector2 ChooseTarget();
	Vector2 Anywhere();
	template<class T, std::size_t Count>
	const T& OneOf(const T (&choices)[Count]) {
		return choices[random.Range(0, static_cast<std::int32_t>(Count))];
	}
	bool OneIn(std::int32_t count) { return random.Range(0, count) == 0; }

	// Returns false if the monkey must not touch this point.
	bool Press(Vector2 point, int finger = 0);
	void Touch(Vector2 from, Vector2 to, int frames);
	void Tap(Vector2 point) { Touch(point, point, 1); }
	void TapTarget() { Tap(ChooseTarget()); }
	void TapIfVisible(std::string_view selector);
	void TapRepeatedly();
	void TapAnywhere() { Tap(Anywhere()); }
	void LongPress();
	void Drag();
	void FumbleWhilePressing();
	void TapWithSecondFinger();
	void Scroll();
	void PressKey(Key key);
	void GoBack() { PressKey(Key::Escape); }
	void Type();
	void Idle();
	void StayAway();
	void JumpClock();
	void Resize();
	void Restart() { player.Restart(); }
	void Reopen();
	void Crash();

	bool IsAtBattle();
	void NotePopup();

	TestPlayer& player;
	RandomEngine random;
	bool isHasty = false;
	std::unordered_map<std::size_t, int> touches; // keyed by the hash of the object's path
	std::set<std::string> popupsMet_;
};
