#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace critters {

struct AreaData;
struct AreaIndex;
struct AreaRepository;
struct WaveData;

// Finds areas and waves by their stage.
class AreasManager {
public:
	explicit AreasManager(AreaRepository& repository);

	// Only the area of the stage matters. Throws ArgumentException if it does not exist.
	const AreaData& GetAreaData(const AreaIndex& stage) const;
	// Returns null and logs an error if the stage has no such wave.
	const WaveData* GetWave(const AreaIndex& stage, std::int32_t waveIndex) const;
	std::vector<std::shared_ptr<AreaData>> GetAllAreas() const;

private:
	const AreaRepository& repository;
};

} // namespace critters
