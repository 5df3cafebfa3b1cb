#pragma once

#include "base/events/Disposables.h"
#include "engine/injection/Container.h"
#include "engine/tasks/Task.h"

class DataPersistenceService;

// Tells the player when progress cannot be saved, as on a full disk. It has a banner of its own above every screen,
// since saving begins before the game's toasts exist.
class SaveFailureNotice : public Owned, public IStartHook, public IDisposable {
public:
	explicit SaveFailureNotice(DataPersistenceService& dataService) : dataService(dataService) {}

	void Start() override;
	void Dispose() override { disposables.Dispose(); }

private:
	static Task<> ShowBanner();

	DataPersistenceService& dataService;
	Disposables disposables;
};
