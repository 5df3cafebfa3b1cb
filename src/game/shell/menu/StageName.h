#pragma once

#include "game/campaign/AreaData.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/AreasManager.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

// The display name of a stage, for example "Clover Meadow - 4".
inline std::string StageName(const std::string& areaNameKey, std::int32_t levelIndex) {
	return Format("{0} - {1}", Localizer::Localize(areaNameKey), levelIndex + 1);
}

inline std::string StageName(const AreasManager& areas, const AreaIndex& stage) {
	return StageName(areas.GetAreaData(stage).areaName, stage.level);
}

// Kept on one line by non-breaking spaces, and by a word joiner after the hyphen.
inline std::string UnbrokenStageName(const AreasManager& areas, const AreaIndex& stage) {
	return Replace(Replace(StageName(areas, stage), "- ", "-\u2060 "), " ", "\u00A0");
}

} // namespace critters
