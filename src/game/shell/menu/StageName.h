#pragma once

#include "game/campaign/AreaData.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/AreasManager.h"
#include "platform/localization/Localizer.h"

// A stage as toasts name it: "Mossy Glen - 4".
inline std::string StageName(const AreasManager& areas, const AreaIndex& stage) {
	return Format("{0} - {1}", Velmora::Localizer::Localize(areas.GetAreaData(stage).areaName), stage.level + 1);
}
