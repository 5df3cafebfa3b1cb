#pragma once

#include "engine/scene/ReferenceDescriptor.h"
#include "game/critters/screens/stats/BaseStatsView.h"

#include <vector>

class Label;
class StatBarView;

// The stats panel with one bar for each stat.
class CharacterBarStatsView final : public BaseStatsView {
public:
	// A bar whose stat is missing is reported and left as it was.
	void UpdateStats(std::int32_t powerScore, const CharacterStats& currentStats, const CharacterStats& deltaStats,
		bool removing) override;

	void List(Members& m) override;

private:
	Ref<Label> powerScoreText;
	std::vector<Ref<StatBarView>> bars;
};
