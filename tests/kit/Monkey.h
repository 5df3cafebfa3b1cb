#pragma once

#include "base/random/Random.h"
#include "kit/TestPlayer.h"

#include <set>
#include <unordered_map>

// A monkey test: a seeded random player who taps, drags, goes back, types, pauses, jumps the clock, resizes and
// restarts. It knows no screen but the battle. It prefers what it has touched least, so that it finds its way into
// every corner, and it is by turns too hasty for the screens and patient enough to get through them. The test player
// beneath it fails on any error, exception or restart.
class Monkey {
public:
	Monkey(TestPlayer& player, std::uint64_t seed) : player(player), random(seed) {}

	void Act(int actions);
	// Leaves whatever is open, as a person who wants to see the battle again would. Fails when that cannot be done.
	void ReturnToBattle();
	// Lets the party fight for a while and calls the boss, so that the campaign and its tutorials move on.
	void WatchBattle();
	// The popups that it has seen, by template and by controller.
	const std::set<std::string>& popupsMet() const { return popupsMet_; }

private:
	void ActOnce();
	void Hesitate();

	// Where a touch reaches one of the objects that take presses; anywhere when there is none.
	Vector2 ChooseTarget();
	Vector2 Anywhere();
	template<class T, std::size_t Count>
	const T& OneOf(const T (&choices)[Count]) {
		return choices[random.Range(0, static_cast<std::int32_t>(Count))];
	}
	bool OneIn(std::int32_t count) { return random.Range(0, count) == 0; }

	// False where it must not touch.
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
	RandomGenerator random;
	bool isHasty = false;
	std::unordered_map<std::size_t, int> touches; // by the hash of the object's path
	std::set<std::string> popupsMet_;
};
