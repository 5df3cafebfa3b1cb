#include "game/app/FirstScreen.h"

#include "game/player/IPlayerCacheReader.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/profiles/DefaultProfile.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/PlayerProfileStorage.h"

void FirstScreen::List(Members& m) { m("nameLabel", nameLabel)("stageLabel", stageLabel); }

void FirstScreen::Injected(DataPersistenceService& dataService, IPlayerCacheReader& playerCache) {
	const std::string name = dataService.Load<PlayerProfileStorage>()->name();
	nameLabel->SetText(name.empty() ? RandomName::EvaluateNameFrom(LocalPersistenceDevice::cachedPlayerId()) : name);
	stageLabel->SetText(playerCache.highestAchievedStage().ToAnalyticsString());
}
