#pragma once

#include "game/campaign/AreaData.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/ui/cells/AdvancedImageCellData.h"
#include "game/ui/controllers/IconCacheProvider.h"

namespace critters {

// The equipment that a level's chest most likely contains at this difficulty, with the localization keys of its names.
// Without icons if the chest contains no equipment.
EquipmentInfoArgs LevelEquipmentPreview(const AreaData& area, const LevelData& level, std::int32_t difficulty,
	const EquipmentInfoManager& equipmentInfo, IconCacheProvider& icons);

} // namespace critters
