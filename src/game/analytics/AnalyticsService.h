#pragma once

#include "game/requests/BaseService.h"
#include "game/rules/IInitializableFeature.h"

namespace critters {

enum class BattleType : std::int32_t;

class IGameplayReader;
class IPlayerCacheReader;
class ITutorialReader;
struct AreaIndex;

// Reports the progress of new players: every new stage, the first session after the tutorials, and the first defeat
// after them.
class AnalyticsService : public BaseService, public IInitializableFeature {
public:
	AnalyticsService(ServiceContext& context, IPlayerCacheReader& playerCache, IGameplayReader& gameplayCache,
		ITutorialReader& tutorialCache)
		: BaseService("AnalyticsService", context),
		  playerCache(playerCache),
		  gameplayCache(gameplayCache),
		  tutorialCache(tutorialCache) {}

	void Initialize() override;

private:
	void OnHighestAchievedStageChanged(const AreaIndex& stage);
	void HandleEarlyRetentionEvents();
	void ObserveDefeats();
	void OnDefeat(const BattleType& battleType);

	IPlayerCacheReader& playerCache;
	IGameplayReader& gameplayCache;
	ITutorialReader& tutorialCache;
};

} // namespace critters
