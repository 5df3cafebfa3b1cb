#pragma once

#include "kit/DiskImage.h"
#include "kit/PreparedSave.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/ui/Input.h"

#include <functional>
#include <stdexcept>

class TestClock;
class TestDevice;

// Thrown when the player cannot continue. The message contains the visible objects and the end of the log.
class PlayFailure : public std::runtime_error {
public:
	using std::runtime_error::runtime_error;
};

// Plays the real game from its first scene, without a window, and acts only as a person could. It runs offline on a
// simulated device. Random numbers are seeded, the clock advances only with the frames, and each frame waits for the
// worker threads, so that failures are reproducible.
//
// Objects are found by selectors (see ScreenQuery.h), for example "Close", "SettingsPopup/Close" or "Card[2]". Every
// action first waits a few seconds until its target can be reached. If something fails, PlayFailure is thrown. That
// includes logged errors and exceptions, restarts, and missing texts, unless the test expects them.
class TestPlayer {
public:
	static constexpr double FrameSeconds = 1.0 / 30;
	// The default timeout, in seconds of game time.
	static constexpr double DefaultTimeout = 10;

	// Changes the prepared save before the game reads it.
	using Prepare = std::function<void(SaveBuilder& save)>;

	// Starts the game and waits until the loading screen is gone.
	explicit TestPlayer(PreparedSave save = PreparedSave::Nothing, const Prepare& prepare = {});
	// Does not start the game, so that the test can set up the device before it calls Start.
	struct Closed {};
	explicit TestPlayer(Closed);
	~TestPlayer();

	// Input.

	void Tap(std::string_view selector);
	void Tap(const Object& object);
	// Taps the label with exactly this text, ignoring rich text tags.
	void TapText(std::string_view text);
	// Taps immediately, whatever is at this point.
	void TapAt(Vector2 screenPoint);
	void LongPress(std::string_view selector, double seconds = 1);
	// Presses until Release is called, for example to look at a tooltip.
	void Hold(std::string_view selector);
	void Release();
	// Both wait before they release, so that the list does not keep scrolling.
	void Drag(std::string_view selector, Vector2 by);
	void DragOnto(std::string_view selector, std::string_view target);
	// Positive notches scroll towards the top. Returns when the list has stopped.
	void Wheel(std::string_view selector, float notches);
	// Scrolls a list down until the condition is true.
	void ScrollUntil(std::string_view list, const std::function<bool()>& condition);
	// Types into the focused text input.
	void Type(std::string text);
	void Press(Key key);
	void Back() { Press(Key::Escape); }

	// The app's life cycle.

	// If false, the store's daily offer does not open at the start, where it would cover the screen.
	bool seesDailyOffer = false;
	// If false, there are no tutorials. They have their own tests.
	bool seesTutorials = false;
	// Disable this if the HTTP transport waits for each response.
	bool pausesForNetwork = true;
	// Replaces the shipped feature flags from the next start on, also offline. For example R"({"StoreV2Enabled":
	// true})".
	void ShipFeatureFlags(std::string_view json);
	// Uses the existing save, if there is one, and adds the prepared progress.
	void Start(PreparedSave save = PreparedSave::Nothing, const Prepare& prepare = {});
	void Quit();
	// The present files, without changes that the game has not saved yet.
	DiskImage ReadDisk() const;
	// Ends the process without notice. The next start finds the given files.
	void Kill(const DiskImage& disk);
	void Kill() { Kill(ReadDisk()); }
	// Quits, advances the clock and starts again.
	void Reopen(TimeSpan closedFor = {});
	void Pause();
	void Resume(TimeSpan pausedFor = {});
	// The machine sleeps with the game open: no frames run, and nobody tells the game.
	void Sleep(TimeSpan time);
	// Restarts the game within the process, as after an error.
	void Restart();

	// Time. The clock advances with the frames.

	void Step(int frames = 1);
	// Use longer frames to let hours pass quickly.
	void Wait(double seconds, double frameSeconds = FrameSeconds);
	// The description completes the message "waited in vain for ...".
	void WaitUntil(std::string_view description, const std::function<bool()>& condition, double limit = DefaultTimeout);
	// Waits until it is visible; it may still be covered.
	Object& WaitFor(std::string_view selector, double limit = DefaultTimeout);
	void WaitForText(std::string_view part, double limit = DefaultTimeout);
	void WaitUntilGone(std::string_view selector, double limit = DefaultTimeout);
	// The same for a view or popup, found by its class.
	template<class View>
	View& WaitFor(double limit = DefaultTimeout) {
		WaitUntil(*TypeKeyOf<View>::key, [this] { return Sees<View>(); }, limit);
		return *static_cast<View*>(FindVisible(CastTo<View>()));
	}
	template<class View>
	void WaitUntilGone(double limit = DefaultTimeout) {
		WaitUntil("the end of " + std::string(*TypeKeyOf<View>::key), [this] { return !Sees<View>(); }, limit);
	}
	// Waits until the loading screen has appeared and disappeared. Also expects the restart.
	void WaitForRestart();

	// Screen queries.

	bool Sees(std::string_view selector) const { return Count(selector) > 0; }
	template<class View>
	bool Sees() const {
		return FindVisible(CastTo<View>()) != nullptr;
	}
	bool SeesText(std::string_view part) const;
	int Count(std::string_view selector) const;
	// True if a tap would reach it now.
	bool CanTap(std::string_view selector) const;
	// The text of the first visible label in it, without rich text tags.
	std::string TextOf(std::string_view selector);
	// Lists the visible objects with their texts.
	std::string DescribeScreen() const;
	// Saves the screen as name.png if PICTURES=folder is set in the environment.
	void Picture(std::string_view name);
	// The test must restore the size of 1080 by 1920 before it ends.
	void ResizeWindow(int width, int height);

	// Expected errors and restarts. The test fails if one does not occur.

	// Expects a logged error or exception that contains the text.
	void ExpectError(std::string part);
	// The same for errors that may or may not occur.
	void TolerateError(std::string part);
	void ExpectRestart();

	// Access to the game's services, to check results and to open screens that no button leads to.

	template<class Service>
	Service& Get() {
		return scope().Reference<Service>();
	}
	Scope& scope();
	// Shows a template above the game's screens and injects its services.
	Object& Show(const std::string& templateAddress);
	TestDevice& device();
	TestClock& clock();

private:
	using Finder = std::function<std::vector<Object*>()>;

	void PlayFrame(double seconds);
	bool PlayUntil(const std::function<bool()>& condition, double limit);
	void WaitUntilUp();
	Vector2 Reach(std::string_view description, const Finder& find);
	Vector2 Reach(std::string_view action, std::string_view selector);
	void Touch(Vector2 screenPoint, double seconds);
	void DragBetween(Vector2 from, Vector2 to);
	void* FindVisible(const ComponentType::Cast& cast) const;
	[[noreturn]] void Fail(const std::string& problem);

	struct Parts;
	std::unique_ptr<Parts> parts;
};
