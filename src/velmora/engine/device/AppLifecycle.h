#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/engine/injection/ProcessWide.h"

#include <optional>

union SDL_Event;

namespace velmora {

// The app's lifecycle events: pause, resume, focus, low memory and quit. Handlers run synchronously, so by the time a
// pause has been raised, reminders are scheduled, preferences written and a save started. Scene components get pause
// and quit as callbacks; everything else binds here. Tests raise the events themselves.
//
// The order is always the same:
//
//     to the background    paused(true), background
//     back again           foreground, paused(false)
//     quit                 quit, background (unless the app is there already)
//
// So `background` ends every stretch of play, however the player leaves: bind it to finish, keep or send something.
// What binds `foreground` is ready before the game resumes.
class AppLifecycle : public Owned, public ProcessWide<AppLifecycle> {
public:
	static std::shared_ptr<AppLifecycle> MakeDefault();

	// True when the app goes to the background and stops, false when it resumes.
	IEventBinder<bool>& paused() { return paused_; }
	// Raised once, before anything is torn down. A restart of the game is not a quit.
	IEventBinder<>& quit() { return quit_; }
	// Whether the window has the input focus; independent of pause.
	IEventBinder<bool>& focused() { return focused_; }
	// Carries the system's severity level.
	IEventBinder<int>& lowMemory() { return lowMemory_; }
	IEventBinder<>& background() { return background_; }
	IEventBinder<>& foreground() { return foreground_; }

	bool isPaused() const { return paused_.value(); }
	bool isQuitting() const { return isQuitting_; }

	void EnterBackground();
	void EnterForeground();
	// Called in every frame. After a gap the app was asleep with its machine, although nobody told it: that is a pause
	// too, from the last frame before the gap.
	void NoticeSleep();
	// Called before the first frame: until then, nothing of the app could sleep.
	void ForgetLastFrame() { lastFrame.reset(); }

	// Pausing while paused, or resuming while running, raises nothing. The same holds for the focus.
	void RaisePaused(bool paused);
	void RaiseQuit();
	void RaiseFocused(bool focused);
	// These three may be called on any thread. The handlers run on the main thread: at once when called there, else at
	// the next update point.
	void RaiseLowMemory(int level);
	void RaiseBackground();
	void RaiseForeground();

	// Translates an SDL event: a hidden or minimised window is a pause. Closing the window is left to the frame loop,
	// which ends with RaiseQuit.
	void Take(const SDL_Event& event);

private:
	BindableEvent<bool> paused_;
	BindableEvent<> quit_;
	BindableEvent<bool> focused_{false, true};
	BindableEvent<int> lowMemory_{true};
	BindableEvent<> background_;
	BindableEvent<> foreground_;
	bool isInBackground = false;
	bool isQuitting_ = false;

	struct Moment {
		TimeSpan uptime;
		DateTime time;
	};
	std::optional<Moment> lastFrame; // none after a pause
};

} // namespace velmora
