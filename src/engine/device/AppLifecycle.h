#pragma once

#include "base/events/BindableEvent.h"
#include "engine/injection/ProcessWide.h"

union SDL_Event;

// What the system tells the app about its own life. The handlers of a notice have finished when the raising call
// returns: inside the pause, reminders are scheduled, preferences written and a save begun. Scene components get pause
// and quit as callbacks; everything else binds here. Tests raise notices themselves.
class AppLifecycle : public Owned, public ProcessWide<AppLifecycle> {
public:
	static std::shared_ptr<AppLifecycle> MakeDefault();

	// True when the app leaves the screen and stops, false when it goes on.
	IEventBinder<bool>& paused() { return paused_; }
	// Once, before anything is torn down. A restart of the game is no quit.
	IEventBinder<>& quit() { return quit_; }
	// Whether the player's input comes here; apart from pause.
	IEventBinder<bool>& focused() { return focused_; }
	// How urgent it is, as the system counts.
	IEventBinder<int>& lowMemory() { return lowMemory_; }
	IEventBinder<>& background() { return background_; }
	IEventBinder<>& foreground() { return foreground_; }

	bool isPaused() const { return paused_.value(); }
	bool isQuitting() const { return isQuitting_; }

	// A pause while paused, or a resume while running, tells nobody. The same holds for the focus.
	void RaisePaused(bool paused);
	void RaiseQuit();
	void RaiseFocused(bool focused);
	// These three may be called on any thread. The handlers run on the main thread: at once when called there, else at
	// the next update point.
	void RaiseLowMemory(int level);
	void RaiseBackground();
	void RaiseForeground();

	// Raises the notices that an event of the window system stands for: hidden or minimised is a pause. Closing the
	// window is left to the frame loop, which ends by RaiseQuit.
	void Take(const SDL_Event& event);

private:
	BindableEvent<bool> paused_;
	BindableEvent<> quit_;
	BindableEvent<bool> focused_{false, true};
	BindableEvent<int> lowMemory_{true};
	BindableEvent<> background_;
	BindableEvent<> foreground_;
	bool isQuitting_ = false;
};
