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

class FeatureUnlockRepository;
class IFeaturesUnlockClient;
class IFeaturesUnlockWriter;
class IPlayerCacheReader;
class IUIStateWriter;
class RewardPack;

// Opens the game's features one by one as the player reaches their stages, or earlier when a tutorial says so. It keeps
// the menu's locks in line with them and hands out the reward that a feature brings.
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

	// False when the feature is in that state already, or does not exist. The reason stands in the log.
	bool UnlockFeature(FeatureType featureType, bool skipFtueQueue = false);
	bool ForceUnlockFeature(FeatureType featureType, const std::string& reason, bool skipFtueQueue = false);
	bool LockFeature(FeatureType featureType);
	// Both say how many were locked until now.
	std::int32_t UnlockFeatures(const std::vector<FeatureType>& featureTypes);
	std::int32_t UnlockAllFeatures();

	bool CanCollectReward(FeatureType featureType) const;
	// The caller presents the pack and applies it to the caches. Null when there is nothing to collect.
	std::shared_ptr<RewardPack> CollectFeatureReward(FeatureType featureType);

	bool IsFeatureUnlocked(FeatureType featureType) const;
	std::vector<FeatureType> GetUnlockedFeatures() const;
	bool IsRewardCollected(FeatureType featureType) const;
	IEventBinder<FeatureUnlock>& onFeatureUnlockedBinder() const;
	IEventBinder<FeatureType>& onFeatureLockedBinder() const;
	IEventBinder<FeatureType>& onRewardCollectedBinder() const;

	const Features& GetAllFeatures() const;
	// Null when the data lacks it.
	std::shared_ptr<FeatureUnlockInformation> TryGetFeatureInformation(FeatureType featureType) const;
	Features GetUnlockedFeatureInformations() const;
	// Those that a preview announces, in the order in which the player reaches them.
	Features GetFeaturesWithFtueSteps() const;
	// The first stage when the data lacks the feature.
	AreaIndex GetUnlockAreaIndexForFeature(FeatureType featureType) const;

private:
	void CheckAndUnlockFeaturesByProgress();
	void UpdateUIStateForFeature(FeatureType featureType);
	// Null when the reward can be collected.
	const char* FindCollectProblem(FeatureType featureType) const;

	FeatureUnlockRepository& repository;
	IFeaturesUnlockWriter& cache;
	IUIStateWriter& uiStateWriter;
	IFeaturesUnlockClient& client;
	IPlayerCacheReader& playerCache;
};
