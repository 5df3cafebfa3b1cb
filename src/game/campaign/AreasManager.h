#pragma once

#include <cstdint>
#include <memory>
#include <vector>

struct AreaData;
struct AreaIndex;
struct AreaRepository;
struct WaveData;

// Looks up areas and waves by stage.
class AreasManager {
public:
	explicit AreasManager(AreaRepository& repository);

	// Only the stage's area counts. Throws ArgumentException when the data lacks it.
	const AreaData& GetAreaData(const AreaIndex& stage) const;
	// Null when the stage has no such wave, which is logged.
	const WaveData* GetWave(const AreaIndex& stage, std::int32_t waveIndex) const;
	std::vector<std::shared_ptr<AreaData>> GetAllAreas() const;

private:
	const AreaRepository& repository;
};
