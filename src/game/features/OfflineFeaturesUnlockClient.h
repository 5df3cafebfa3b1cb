#pragma once

#include "game/features/FeatureUnlockInformation.h"
#include "game/features/IFeaturesUnlockClient.h"
#include "game/requests/BaseResponse.h"
#include "game/requests/IClient.h"
#include "velmora/base/Owned.h"

#include <memory>

namespace critters {

class DataPersistenceService;
class FeatureUnlockRepository;
class FeaturesUnlockStorage;
class RewardApplier;

// Keeps the unlocked features in the save, and pays each feature's reward once.
class OfflineFeaturesUnlockClient : public Owned, public IFeaturesUnlockClient, public IClient {
public:
	OfflineFeaturesUnlockClient(
		DataPersistenceService& dataService, FeatureUnlockRepository& repository, RewardApplier& rewardApplier)
		: dataService(dataService), repository(repository), rewardApplier(rewardApplier) {}

	Task<> Initialize(CancellationToken cancellation) override;
	Task<BaseResponse<bool>> UnlockFeature(FeatureType featureType, CancellationToken) override;
	Task<BaseResponse<bool>> LockFeature(FeatureType featureType, CancellationToken) override;
	Task<BaseResponse<bool>> CollectFeatureReward(FeatureType featureType, CancellationToken) override;

private:
	// The reason why the reward cannot be collected, or null when it can.
	const char* FindCollectProblem(FeatureType featureType) const;

	DataPersistenceService& dataService;
	FeatureUnlockRepository& repository;
	RewardApplier& rewardApplier;
	std::shared_ptr<FeaturesUnlockStorage> storage;
};

} // namespace critters
