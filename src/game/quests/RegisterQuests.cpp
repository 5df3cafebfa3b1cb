/*
 * Binds the quest classes as singletons in the given scope. The cache and the offline client are
 * reached through their interfaces, while the service also stays available by its own class, which
 * the quests popup injects.
 */
#include "game/quests/RegisterQuests.h"

#include "game/quests/DailyQuestsService.h"
#include "game/quests/IDailyQuestClient.h"
#include "game/quests/IQuestsReader.h"
#include "game/quests/IQuestsWriter.h"
#include "game/quests/OfflineDailyQuestClient.h"
#include "game/quests/QuestsCache.h"
#include "game/requests/IClient.h"
#include "game/rules/IInitializableFeature.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

void RegisterQuests(Scope& scope) {
	scope.Singleton<QuestsCache>().As<IQuestsReader, IQuestsWriter>();
	scope.Singleton<OfflineDailyQuestClient>().As<IDailyQuestClient, IClient>();
	scope.Singleton<DailyQuestsService>().AlsoAs<IInitializableFeature>();
}

} // namespace critters
