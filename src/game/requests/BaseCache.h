#pragma once

#include "velmora/base/events/Disposables.h"

namespace critters {

// Base of all caches. A cache is a copy of part of the save and raises events when it changes. Screens use its reader
// interface, services its writer interface.
class BaseCache : public Owned, public IDisposable {
public:
	void Dispose() override { disposables.Dispose(); }

protected:
	// Registers the events of the cache, whose handlers are removed on disposal.
	void DisposeWithCache(auto&... parts) { (disposables.AddPart(parts), ...); }

	Disposables disposables;
};

} // namespace critters
