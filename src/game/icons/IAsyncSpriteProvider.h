#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/picture/Sprite.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// A sprite that is loaded asynchronously. Until then screens show the fallback.
class IAsyncSpriteProvider {
public:
	virtual ~IAsyncSpriteProvider() = default;
	virtual Sprite fallback() const = 0;
	// The loaded sprite as an observable value; empty until it is loaded.
	virtual IEventBinder<Sprite>& binder() const = 0;
	// Completes when loading has ended, whether or not it succeeded.
	virtual Task<> UntilIsLoaded(CancellationToken token) = 0;

	// The loaded sprite, or the fallback.
	Sprite sprite() const { return binder().value() ? binder().value() : fallback(); }
	template<class... Handler>
	Token Bind(Handler... handler) const {
		return binder().Bind(std::move(handler)...);
	}
};

} // namespace critters
