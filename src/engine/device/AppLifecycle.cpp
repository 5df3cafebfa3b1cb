/*
 * Turns SDL events into the app's events for pause, background, focus and low memory, and
 * announces quitting once at most. Low memory, background and foreground are raised on the main
 * thread, by a posted call if need be; the others are raised on the calling thread.
 */
#include "engine/device/AppLifecycle.h"

#include "engine/tasks/MainThread.h"

#include <SDL2/SDL_events.h>

namespace velmora {

namespace {

// The most severe memory warning: the system is about to kill apps.
constexpr int Complete = 80;

template<class Function>
void OnMainThread(Function function) {
	if (MainThread::isCurrent()) return function();
	MainThread::Post(function);
}

} // namespace

std::shared_ptr<AppLifecycle> AppLifecycle::MakeDefault() { return Make<AppLifecycle>(); }

void AppLifecycle::RaisePaused(bool paused) { paused_.Set(paused); }

void AppLifecycle::RaiseQuit() {
	if (isQuitting_) return;
	isQuitting_ = true;
	quit_.Trigger();
}

void AppLifecycle::RaiseFocused(bool focused) { focused_.Set(focused); }

void AppLifecycle::RaiseLowMemory(int level) {
	// Holding itself keeps the object alive until a posted call has run.
	OnMainThread([self = SharedFrom(this), level] { self->lowMemory_.Set(level); });
}

void AppLifecycle::RaiseBackground() {
	OnMainThread([self = SharedFrom(this)] { self->background_.Trigger(); });
}

void AppLifecycle::RaiseForeground() {
	OnMainThread([self = SharedFrom(this)] { self->foreground_.Trigger(); });
}

void AppLifecycle::Take(const SDL_Event& event) {
	if (event.type == SDL_APP_LOWMEMORY) return RaiseLowMemory(Complete);
	if (event.type != SDL_WINDOWEVENT) return;

	switch (event.window.event) {
	case SDL_WINDOWEVENT_HIDDEN:
	case SDL_WINDOWEVENT_MINIMIZED:
		// A window can be both minimized and hidden; only the first of the two counts.
		if (isPaused()) return;
		RaisePaused(true);
		return RaiseBackground();
	case SDL_WINDOWEVENT_SHOWN:
	case SDL_WINDOWEVENT_RESTORED:
		if (!isPaused()) return;
		// Mirrors the way out: pause then background, foreground then resume.
		RaiseForeground();
		return RaisePaused(false);
	case SDL_WINDOWEVENT_FOCUS_GAINED: return RaiseFocused(true);
	case SDL_WINDOWEVENT_FOCUS_LOST: return RaiseFocused(false);
	default: return;
	}
}

} // namespace velmora
