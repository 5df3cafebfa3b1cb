#pragma once

#include "base/Owned.h"
#include "engine/tasks/Task.h"

// Stands behind a screen or a part of one.
class IViewController : public IDisposable {
public:
	// Makes the view; false when it could not be loaded.
	virtual Task<bool> Load(CancellationToken cancellation) = 0;
};

// Makes the controllers of screens, not yet loaded.
class IViewControllerFactory {
public:
	virtual ~IViewControllerFactory() = default;
	virtual std::shared_ptr<IViewController> CreateAreaInformation() = 0;
};
