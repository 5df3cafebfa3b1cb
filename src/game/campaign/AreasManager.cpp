/*
 * Looks up areas and waves in the repository, and hands out the repository's own objects instead
 * of copies.
 */
#include "game/campaign/AreasManager.h"

#include "game/campaign/AreaIndex.h"
#include "game/campaign/AreaRepository.h"
#include "game/logging/AppLogger.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"

namespace critters {

// In the body, the name means the parameter, which is not const like the member. The lookup must
// be filled before the first query.
AreasManager::AreasManager(AreaRepository& repository) : repository(repository) { repository.Prepare(); }

const AreaData& AreasManager::GetAreaData(const AreaIndex& stage) const { return *repository.areas.At(stage.area); }

const WaveData* AreasManager::GetWave(const AreaIndex& stage, std::int32_t waveIndex) const {
	const std::shared_ptr<AreaData>* area = repository.areas.Find(stage.area);
	// Negative values are rejected here because the casts to size_t would turn them into huge
	// indices.
	if (area && stage.level >= 0 && stage.level < (*area)->LevelCount()) {
		const std::vector<WaveData>& waves = (*area)->levels[static_cast<std::size_t>(stage.level)].waves;
		if (waveIndex >= 0 && waveIndex < static_cast<std::int32_t>(waves.size())) {
			return &waves[static_cast<std::size_t>(waveIndex)];
		}
	}
	AppLogger::Exception(ArgumentException(Format("Stage {0} has no wave {1}", stage, waveIndex)));
	return nullptr;
}

std::vector<std::shared_ptr<AreaData>> AreasManager::GetAllAreas() const {
	std::vector<std::shared_ptr<AreaData>> all;
	// The vector is new, but its pointers share the areas with the repository.
	for (const auto& [index, area] : repository.areas) all.push_back(area);
	return all;
}

} // namespace critters
