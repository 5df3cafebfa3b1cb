#pragma once

#include "game/features/FeatureUnlockInformation.h"
#include "game/requests/BaseResponse.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// The backend of the feature unlocks. Unlocking an open feature or locking a locked one is not an error.
class IFeaturesUnlockClient {
public:
	virtual ~IFeaturesUnlockClient() = default;
	virtual Task<BaseResponse<bool>> UnlockFeature(FeatureType featureType, CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<bool>> LockFeature(FeatureType featureType, CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<bool>> CollectFeatureReward(FeatureType featureType, CancellationToken cancellation) = 0;
};

} // namespace critters
