#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/features/FeatureUnlockInformation.h"
#include "game/features/IFeaturesUnlockReader.h"
#include "game/requests/BaseService.h"
#include "game/rules/IInitializableFeature.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace critters {

class FeatureUnlockRepository;
class IFeaturesUnlockClient;
class IFeaturesUnlockWriter;
class IPlayerCacheReader;
class IUIStateWriter;
class RewardPack;

// Unlocks the game's features as the player reaches their stages, or earlier when a tutorial asks for it. It keeps the
// locks of the menu's tabs in sync and pays the reward of a feature.
class FeaturesUnlockService : public BaseService, public IInitializableFeature {
public:
	using Features = std::vector<std::shared_ptr<FeatureUnlockInformation>>;

	FeaturesUnlockService(ServiceContext& context, FeatureUnlockRepository& repository, IFeaturesUnlockWriter& cache,
		IUIStateWriter& uiStateWriter, IFeaturesUnlockClient& client, IPlayerCacheReader& playerCache)
		: BaseService("FeaturesUnlockService", context),
		  repository(repository),
		  cache(cache),
		  uiStateWriter(uiStateWriter),
		  client(client),
		  playerCache(playerCache) {}

	void Initialize() override;

	// Returns false, and logs why, when the feature is already in that state or does not exist.
	bool UnlockFeature(FeatureType featureType, bool skipFtueQueue = false);
	bool ForceUnlockFeature(FeatureType featureType, const std::string& reason, bool skipFtueQueue = false);
	bool LockFeature(FeatureType featureType);
	// Both return how many of the features were locked before.
	std::int32_t UnlockFeatures(const std::vector<FeatureType>& featureTypes);
	std::int32_t UnlockAllFeatures();

	bool CanCollectReward(FeatureType featureType) const;
	// The caller presents the pack and applies it to the caches. Null when there is no reward to collect.
	std::shared_ptr<RewardPack> CollectFeatureReward(FeatureType featureType);

	bool IsFeatureUnlocked(FeatureType featureType) const;
	std::vector<FeatureType> GetUnlockedFeatures() const;
	bool IsRewardCollected(FeatureType featureType) const;
	IEventBinder<FeatureUnlock>& onFeatureUnlockedBinder() const;
	IEventBinder<FeatureType>& onFeatureLockedBinder() const;
	IEventBinder<FeatureType>& onRewardCollectedBinder() const;

	const Features& GetAllFeatures() const;
	// Null when the feature is not configured.
	std::shared_ptr<FeatureUnlockInformation> TryGetFeatureInformation(FeatureType featureType) const;
	Features GetUnlockedFeatureInformations() const;
	// The features that are announced by a popup, in the order in which the player unlocks them.
	Features GetFeaturesWithFtueSteps() const;
	// The first stage when the feature is not configured.
	AreaIndex GetUnlockAreaIndexForFeature(FeatureType featureType) const;

private:
	void CheckAndUnlockFeaturesByProgress();
	void UpdateUIStateForFeature(FeatureType featureType);
	// The reason why the reward cannot be collected, or null when it can.
	const char* FindCollectProblem(FeatureType featureType) const;

	FeatureUnlockRepository& repository;
	IFeaturesUnlockWriter& cache;
	IUIStateWriter& uiStateWriter;
	IFeaturesUnlockClient& client;
	IPlayerCacheReader& playerCache;
};

} // namespace critters
