#pragma once

#include "base/events/Disposables.h"

// Base of what the screens show: a copy of part of the save that raises events when it changes. Screens read it through
// its reader interface, services write it through its writer interface.
class BaseCache : public Owned, public IDisposable {
public:
	void Dispose() override { disposables.Dispose(); }

protected:
	// For the events of the cache, whose handlers are then dropped.
	void DisposeWithCache(auto&... parts) { (disposables.AddPart(parts), ...); }

	Disposables disposables;
};
