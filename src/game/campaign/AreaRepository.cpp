/*
 * Converts the campaign's areas between the stored list and the lookup by area index.
 */
#include "game/campaign/AreaRepository.h"

#include "game/tables/Lookup.h"
#include "velmora/base/records/Members.h"

namespace critters {

void AreaRepository::Prepare() { FillLookup(areas, areaList, &AreaData::index); }

void AreaRepository::BakeData() {
	BakeLookup(areaList, areas);
	for (const std::shared_ptr<AreaData>& area : areaList) {
		if (area->levels.empty()) return;
		for (LevelData& level : area->levels) {
			// Starts again at 0 for each level, so the index is the wave's position in its level.
			// The boss wave gets no number here.
			std::int32_t index = 0;
			for (WaveData& wave : level.waves) wave.index = index++;
		}
	}
}

void AreaRepository::List(Members& m) { m("AreaList", areaList); }

} // namespace critters
