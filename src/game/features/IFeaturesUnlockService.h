#pragma once

#include <cstdint>
#include <string>

enum class FeatureType : std::int32_t;

// Opens features of the game to the player.
class IFeaturesUnlockService {
public:
	virtual ~IFeaturesUnlockService() = default;
	// Whatever stage the player has reached. False when the feature is open already or does not exist. The reason
	// stands in the log.
	virtual bool ForceUnlockFeature(FeatureType featureType, const std::string& reason, bool skipFtueQueue) = 0;
};
