#pragma once

#include "base/events/BindableEvent.h"
#include "engine/picture/Sprite.h"
#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"

// A picture that may still be loading. Until it is there, screens show the fallback.
class IAsyncSpriteProvider {
public:
	virtual ~IAsyncSpriteProvider() = default;
	virtual Sprite fallback() const = 0;
	// The loaded picture, empty until then, and its changes.
	virtual IEventBinder<Sprite>& binder() const = 0;
	// Ends when the load has ended, also without success.
	virtual Task<> UntilIsLoaded(CancellationToken token) = 0;

	// What to show now.
	Sprite sprite() const { return binder().value() ? binder().value() : fallback(); }
	template<class... Handler>
	Token Bind(Handler... handler) const {
		return binder().Bind(std::move(handler)...);
	}
};
