#pragma once

#include "game/campaign/AreaData.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/AreasManager.h"
#include "platform/localization/Localizer.h"

// A stage as toasts name it: "Clover Meadow - 4".
inline std::string StageName(const AreasManager& areas, const AreaIndex& stage) {
	return Format("{0} - {1}", Velmora::Localizer::Localize(areas.GetAreaData(stage).areaName), stage.level + 1);
}
