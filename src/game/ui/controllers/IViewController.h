#pragma once

#include "base/Owned.h"
#include "engine/scene/Object.h"
#include "engine/scene/Ref.h"
#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"

// The controller of a screen, or of a part of one, as other code sees it. Whoever made it disposes it.
class IViewController : public IDisposable {
public:
	// Makes the view under the parent. False when the load was cancelled; a broken template throws.
	virtual Task<bool> Load(Ref<Object> parent, CancellationToken cancellation) = 0;
	Task<bool> Load(CancellationToken cancellation) { return Load(nullptr, std::move(cancellation)); }
	virtual bool loaded() const = 0;

	virtual void ParentTo(Ref<Object> parent, bool worldPositionStays) = 0;
	virtual void SetSiblingIndex(int index) = 0;

	// Show and hide the view, also before it exists.
	virtual void Enable() = 0;
	virtual void Disable() = 0;
	virtual bool enabled() const = 0;
};
