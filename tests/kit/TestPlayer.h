#pragma once

#include "base/time/TimeSpan.h"
#include "engine/scene/Object.h"
#include "engine/ui/Input.h"
#include "kit/DiskImage.h"
#include "kit/PreparedSave.h"

#include <functional>
#include <stdexcept>

class TestClock;
class TestDevice;

// The player cannot go on. The message ends with what is on the screen and the last lines of the log.
class PlayFailure : public std::runtime_error {
public:
	using std::runtime_error::runtime_error;
};

// Plays the real game from its boot scene, on an offline device of its own and without a window, only in the ways that
// a person can. Random numbers are seeded, the clock moves with the frames alone, and each frame waits for the worker
// threads, so a failure repeats.
//
// Objects go by selectors (see ScreenQuery.h): "Close", "SettingsPopup/Close", "Card[2]". Every action first waits a
// few seconds for its target to be in reach, as a person would while a popup opens. Whatever fails throws PlayFailure;
// so does a logged error or exception, a restart or a text key without text that the test has not announced.
class TestPlayer {
public:
	static constexpr double FrameSeconds = 1.0 / 30;
	// Seconds of game time.
	static constexpr double Patience = 10;

	// Changes the prepared save before the game reads it.
	using Prepare = std::function<void(SaveBuilder& save)>;

	// Starts the game and waits until the loading screen has gone.
	explicit TestPlayer(PreparedSave save = PreparedSave::Nothing, const Prepare& prepare = {});
	// Leaves the game closed, so that the test can set up the device and then call Start.
	struct Closed {};
	explicit TestPlayer(Closed);
	~TestPlayer();

	// Fingers and keys.

	void Tap(std::string_view selector);
	void Tap(const Object& object);
	// Taps the label that reads exactly so, apart from tags.
	void TapText(std::string_view text);
	// Whatever lies there, at once.
	void TapAt(Vector2 screenPoint);
	void LongPress(std::string_view selector, double seconds = 1);
	// The finger stays down until Release: for looking at a tooltip.
	void Hold(std::string_view selector);
	void Release();
	// Both come to rest before the finger lifts, so that nothing rolls on.
	void Drag(std::string_view selector, Vector2 by);
	void DragOnto(std::string_view selector, std::string_view target);
	// Positive notches scroll towards the top. Returns when the list has come to rest.
	void Wheel(std::string_view selector, float notches);
	// Scrolls a list down until the condition holds.
	void ScrollUntil(std::string_view list, const std::function<bool()>& condition);
	// Into the text input that has the focus.
	void Type(std::string text);
	void Press(Key key);
	void Back() { Press(Key::Escape); }

	// The app's life.

	// The store's best offer greets every start. It would cover what most tests look at, so they go without.
	bool seesDailyOffer = false;
	// The same for the tutorials, which have plays of their own.
	bool seesTutorials = false;
	// Off where the transport itself waits for each response.
	bool pausesForNetwork = true;
	// In place of the shipped ones from the next start on, also offline: R"({"StoreV2Enabled": true})".
	void ShipFeatureFlags(std::string_view json);
	// Over the save that is there, if any.
	void Start(PreparedSave save = PreparedSave::Nothing, const Prepare& prepare = {});
	void Quit();
	// The files as they lie there now, without whatever the game has yet to save.
	DiskImage ReadDisk() const;
	// Ends the process without notice. The next start finds the given files.
	void Kill(const DiskImage& disk);
	void Kill() { Kill(ReadDisk()); }
	// Quits, lets the time pass and starts again.
	void Reopen(TimeSpan closedFor = {});
	void Pause();
	void Resume(TimeSpan pausedFor = {});
	// Within the process, as the game does after a fault.
	void Restart();

	// Time: frames and date move together.

	void Step(int frames = 1);
	// Longer frames let hours pass quickly.
	void Wait(double seconds, double frameSeconds = FrameSeconds);
	// The description completes "waited in vain for ...".
	void WaitUntil(std::string_view description, const std::function<bool()>& condition, double limit = Patience);
	// Until it is visible; it may still be covered.
	Object& WaitFor(std::string_view selector, double limit = Patience);
	void WaitForText(std::string_view part, double limit = Patience);
	void WaitUntilGone(std::string_view selector, double limit = Patience);
	// The same for a view or popup by its class.
	template<class View>
	View& WaitFor(double limit = Patience) {
		WaitUntil(*TypeKeyOf<View>::key, [this] { return Sees<View>(); }, limit);
		return *static_cast<View*>(FindVisible(CastTo<View>()));
	}
	template<class View>
	void WaitUntilGone(double limit = Patience) {
		WaitUntil("the end of " + std::string(*TypeKeyOf<View>::key), [this] { return !Sees<View>(); }, limit);
	}
	// Until the loading screen has come and gone. Announces the restart as well.
	void WaitForRestart();

	// Eyes.

	bool Sees(std::string_view selector) const { return Count(selector) > 0; }
	template<class View>
	bool Sees() const {
		return FindVisible(CastTo<View>()) != nullptr;
	}
	bool SeesText(std::string_view part) const;
	int Count(std::string_view selector) const;
	// Whether a tap would reach it now.
	bool CanTap(std::string_view selector) const;
	// Of the first visible label in it, without tags.
	std::string TextOf(std::string_view selector);
	// The tree of what is visible, with its texts.
	std::string DescribeScreen() const;
	// With PICTURES=folder in the environment, saves the screen there as name.png.
	void Picture(std::string_view name);
	// The test puts it back to 1080 by 1920 before it ends.
	void ResizeWindow(int width, int height);

	// What the test knows will happen. It fails when that does not happen either.

	// Errors and exceptions whose line contains the text.
	void ExpectError(std::string part);
	// The same for errors that need not come.
	void TolerateError(std::string part);
	void ExpectRestart();

	// Behind the screen: for checking an outcome, and for opening what no button leads to.

	template<class Service>
	Service& Get() {
		return scope().Reference<Service>();
	}
	Scope& scope();
	// Puts a template on the screen, above the game's own, with its services injected.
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
