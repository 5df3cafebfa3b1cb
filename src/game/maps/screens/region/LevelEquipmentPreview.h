#pragma once

#include "game/campaign/AreaData.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/ui/cells/AdvancedImageCellData.h"
#include "game/ui/controllers/IconCacheProvider.h"

// The piece that a level's chest most likely holds at a difficulty, with the keys of its names. It has no pictures when
// the chest holds no equipment.
EquipmentInfoArgs LevelEquipmentPreview(const AreaData& area, const LevelData& level, std::int32_t difficulty,
	const EquipmentInfoManager& equipmentInfo, IconCacheProvider& icons);
