/*
 * Answers the feature unlock requests from local save data instead of a server. Initialize must
 * finish first, because every request reads or changes the storage that it loads. Each request
 * checks its input, edits the shared storage object, saves, and only then reports success. A
 * refused request is logged and returns before anything is changed or saved.
 */
#include "game/features/OfflineFeaturesUnlockClient.h"

#include "game/features/FeatureUnlockRepository.h"
#include "game/logging/AppLogger.h"
#include "game/requests/Answer.h"
#include "game/rewards/RewardApplier.h"
#include "game/rewards/RewardPack.h"
#include "game/rules/RewardSource.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/FeaturesUnlockStorage.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

Task<> OfflineFeaturesUnlockClient::Initialize(CancellationToken cancellation) {
	// The storage is loaded only once the data service is ready. Until then the pointer is null,
	// and the requests dereference it unchecked.
	co_await dataService.UntilReady(cancellation);
	storage = dataService.Load<FeaturesUnlockStorage>();
}

Task<BaseResponse<bool>> OfflineFeaturesUnlockClient::UnlockFeature(FeatureType featureType, CancellationToken) {
	return Answer<BaseResponse<bool>>([&](auto& answer) {
		if (featureType == FeatureType::Undefined) {
			return AppLogger::Warn(
				"[OfflineFeaturesUnlockClient] Cannot unlock Undefined feature type", "UnlockFeature");
		}
		storage->unlockedFeatures.Add(featureType);
		dataService.Save();
		answer.Succeed(true);
	});
}

Task<BaseResponse<bool>> OfflineFeaturesUnlockClient::LockFeature(FeatureType featureType, CancellationToken) {
	return Answer<BaseResponse<bool>>([&](auto& answer) {
		if (featureType == FeatureType::Undefined) {
			return AppLogger::Warn("[OfflineFeaturesUnlockClient] Cannot lock Undefined feature type", "LockFeature");
		}
		// Only the unlock is taken back. The entry in collectedRewards stays, so a feature that is
		// locked and unlocked again does not pay its reward twice.
		storage->unlockedFeatures.Remove(featureType);
		dataService.Save();
		answer.Succeed(true);
	});
}

Task<BaseResponse<bool>> OfflineFeaturesUnlockClient::CollectFeatureReward(FeatureType featureType, CancellationToken) {
	return Answer<BaseResponse<bool>>([&](auto& answer) {
		if (const char* problem = FindCollectProblem(featureType)) {
			return AppLogger::Warn(Format(problem, featureType), "CollectFeatureReward");
		}
		// Looked up before the storage is touched, so an unknown feature is not marked as
		// collected.
		const auto feature = repository.Find(featureType);
		if (!feature) {
			return AppLogger::Error(
				Format("[OfflineFeaturesUnlockClient] Feature not found in repository: {0}", featureType),
				"CollectFeatureReward");
		}
		storage->collectedRewards.Add(featureType);
		// A feature without a reward is still marked as collected, and the request succeeds.
		if (feature->reward) rewardApplier.ApplyRewards(RewardPack({feature->reward}), RewardSource::FeatureUnlock);
		dataService.Save();
		answer.Succeed(true);
	});
}

const char* OfflineFeaturesUnlockClient::FindCollectProblem(FeatureType featureType) const {
	if (featureType == FeatureType::Undefined) {
		return "[OfflineFeaturesUnlockClient] Cannot collect reward for Undefined feature type";
	}
	// A collected feature that has been locked again is reported as locked, since this test comes
	// before the one for collected rewards.
	if (!storage->unlockedFeatures.Contains(featureType)) {
		return "[OfflineFeaturesUnlockClient] Cannot collect reward for locked feature: {0}";
	}
	if (storage->collectedRewards.Contains(featureType)) {
		return "[OfflineFeaturesUnlockClient] Reward already collected for feature: {0}";
	}
	return nullptr;
}

} // namespace critters
