#pragma once

#include "game/critters/screens/stats/BaseStatsView.h"
#include "game/critters/screens/stats/CharacterStatCell.h"

#include <vector>

namespace critters {

// A stats panel with a text for each stat. Both maps must contain the stats of all cells.
class CharacterStatsView final : public BaseStatsView {
public:
	void UpdateStats(
		std::int32_t, const CharacterStats& currentStats, const CharacterStats& deltaStats, bool) override {
		for (const auto& cell : statCells) cell->Set(currentStats.At(cell->stat()), deltaStats.At(cell->stat()));
	}

	void List(Members& m) override { m("statCells", statCells); }
	void OnCreated() override {
		for (const auto& cell : statCells) cell->SetName(ToLocalizationNameKey(cell->stat()));
	}

private:
	std::vector<Ref<BaseStatCell>> statCells;
};

} // namespace critters
