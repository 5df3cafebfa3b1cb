#pragma once

#include "velmora/base/Owned.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/Ref.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// The controller of a screen, or of a part of one, as other code sees it. Whoever creates a controller loads and
// disposes it.
class IViewController : public IDisposable {
public:
	// Instantiates the view below the parent. Returns false when the load was cancelled, and throws when the template
	// is broken.
	virtual Task<bool> Load(Ref<Object> parent, CancellationToken cancellation) = 0;
	Task<bool> Load(CancellationToken cancellation) { return Load(nullptr, std::move(cancellation)); }
	virtual bool loaded() const = 0;

	virtual void ParentTo(Ref<Object> parent, bool worldPositionStays) = 0;
	virtual void SetSiblingIndex(int index) = 0;

	// Show and hide the view. A call before the view is loaded takes effect when it is.
	virtual void Enable() = 0;
	virtual void Disable() = 0;
	virtual bool enabled() const = 0;
};

} // namespace critters
