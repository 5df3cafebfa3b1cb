#include "velmora/engine/device/AppLifecycle.h"

#include "velmora/base/time/SystemClock.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/tasks/MainThread.h"

#include <SDL2/SDL_events.h>

namespace velmora {

namespace {

// The most severe memory warning: the system is about to kill apps.
constexpr int Complete = 80;

// A shorter gap between two frames is a slow frame.
constexpr TimeSpan ShortestSleep(30 * TimeSpan::TicksPerSecond);

// Whatever a handler throws, the app goes on to the next event of the order: it must not stay paused, or quit unsaved.
template<class Function>
void Raise(Function function) {
	Log::Guard("A handler of the app's lifecycle", function);
}

template<class Function>
void OnMainThread(Function function) {
	if (MainThread::isCurrent()) return function();
	MainThread::Post(function);
}

} // namespace

std::shared_ptr<AppLifecycle> AppLifecycle::MakeDefault() { return Make<AppLifecycle>(); }

void AppLifecycle::EnterBackground() {
	if (isPaused()) return;
	RaisePaused(true);
	RaiseBackground();
}

void AppLifecycle::EnterForeground() {
	if (!isPaused()) return;
	RaiseForeground();
	RaisePaused(false);
}

void AppLifecycle::NoticeSleep() {
	if (isPaused()) return; // a host may run frames in the background, and sleep does not end that
	const Moment now{Device::Current().uptime(), DateTime::UtcNow()};
	const std::optional<Moment> last = std::exchange(lastFrame, now);
	if (!last || now.uptime - last->uptime < ShortestSleep) return;
	{
		const Backdating asOfThen(last->time);
		EnterBackground();
	}
	EnterForeground();
}

void AppLifecycle::RaisePaused(bool paused) {
	lastFrame.reset();
	Raise([&] { paused_.Set(paused); });
}

void AppLifecycle::RaiseQuit() {
	if (isQuitting_) return;
	isQuitting_ = true;
	Raise([&] { quit_.Trigger(); });
	if (!isInBackground) RaiseBackground();
}

void AppLifecycle::RaiseFocused(bool focused) { focused_.Set(focused); }

void AppLifecycle::RaiseLowMemory(int level) {
	OnMainThread([self = SharedFrom(this), level] { self->lowMemory_.Set(level); });
}

void AppLifecycle::RaiseBackground() {
	OnMainThread([self = SharedFrom(this)] {
		self->isInBackground = true;
		Raise([&] { self->background_.Trigger(); });
	});
}

void AppLifecycle::RaiseForeground() {
	OnMainThread([self = SharedFrom(this)] {
		self->isInBackground = false;
		Raise([&] { self->foreground_.Trigger(); });
	});
}

void AppLifecycle::Take(const SDL_Event& event) {
	if (event.type == SDL_APP_LOWMEMORY) return RaiseLowMemory(Complete);
	if (event.type != SDL_WINDOWEVENT) return;

	switch (event.window.event) {
	case SDL_WINDOWEVENT_HIDDEN:
	case SDL_WINDOWEVENT_MINIMIZED: return EnterBackground();
	case SDL_WINDOWEVENT_SHOWN:
	case SDL_WINDOWEVENT_RESTORED: return EnterForeground();
	case SDL_WINDOWEVENT_FOCUS_GAINED: return RaiseFocused(true);
	case SDL_WINDOWEVENT_FOCUS_LOST: return RaiseFocused(false);
	default: return;
	}
}

} // namespace velmora
