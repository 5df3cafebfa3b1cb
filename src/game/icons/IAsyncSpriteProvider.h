#pragma once

#include "base/BindableEvent.h"
#include "engine/Cancellation.h"
#include "engine/Task.h"
#include "engine/picture/Sprite.h"

// A picture that may still be loading. Until it is there, screens show the fallback.
class IAsyncSpriteProvider {
public:
	virtual ~IAsyncSpriteProvider() = default;
	virtual Sprite fallback() const = 0;
	// The picture, empty until it is loaded, and its changes.
	virtual IEventBinder<Sprite>& binder() const = 0;
	// Ends when the load has ended, also without success.
	virtual Task<> UntilIsLoaded(CancellationToken token) = 0;

	Sprite sprite() const { return binder().value(); }
};
