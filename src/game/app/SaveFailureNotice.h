#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/engine/injection/Container.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

class DataPersistenceService;

// Informs the player when the progress cannot be saved, for example because the disk is full, and when no save could be
// read. It shows its own banner above all screens, since saving starts before toasts are available.
class SaveFailureNotice : public Owned, public IStartHook, public IDisposable {
public:
	explicit SaveFailureNotice(DataPersistenceService& dataService) : dataService(dataService) {}

	void Start() override;
	void Dispose() override {
		disposables.Dispose();
		waiting.Cancel();
	}

private:
	Task<> TellOfDamagedSave();
	Task<> ShowBanner(const char* textKey);

	DataPersistenceService& dataService;
	Disposables disposables;
	CancellationSource waiting;
	Ref<Object> banner;
};

} // namespace critters
