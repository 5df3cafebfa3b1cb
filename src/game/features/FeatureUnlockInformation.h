#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/rewards/Reward.h"
#include "velmora/base/Enum.h"
#include "velmora/engine/assets/AssetKey.h"

namespace critters {

// Saves hold the number, so new values come at the end.
ENUM(FeatureType, Undefined, Dungeons, Breeding, SpeedButton, CritterDex, DailyQuests, Training, Gears, Map,
	AutoCapture);

ENUM(FeatureUnlockCategory, Gameplay, Social, Economy, Progression, Customization, Other);

// A feature of the game that unlocks when the player reaches a stage.
struct FeatureUnlockInformation {
	FeatureType featureType{};
	bool showFtueStep = false;
	AreaIndex unlockAreaIndex;
	AssetKey icon;
	std::string nameKey;
	std::string descriptionKey;
	FeatureUnlockCategory category{};
	std::shared_ptr<Reward> reward;

	std::string ToText() const { return NameOf(featureType); }

	void List(Members& m);
};

} // namespace critters
