#include "game/debug/BaseCheatsContainer.h"

#include "game/debug/DebugPanel.h"
#include "game/events/GameRestartEvent.h"
#include "game/logging/AppLogger.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/CritterDexStorage.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "game/save/storages/TutorialStorage.h"

namespace critters {

Task<> BaseCheatsContainer::StartAsync(CancellationToken cancellation) {
	DataPersistenceService& saves = services.dataPersistenceService;
	co_await saves.UntilReady(cancellation);
	inventory = saves.Load<InventoryStorage>();
	playerStorage = saves.Load<PlayerStorage>();
	rosterStorage = saves.Load<RosterStorage>();
	critterDexStorage = saves.Load<CritterDexStorage>();
	tutorialStorage = saves.Load<TutorialStorage>();
}

void BaseCheatsContainer::Save() { services.dataPersistenceService.ForceSave(); }

void BaseCheatsContainer::RestartGame(const std::exception_ptr& exception) {
	if (exception) AppLogger::Exception(exception);
	if (DebugPanel* panel = DebugPanel::Instance()) panel->object().Destroy();
	GameRestartEvent::Trigger(RestartReason::Debugging);
}

} // namespace critters
