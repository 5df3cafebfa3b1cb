#pragma once

#include "engine/math/Color.h"
#include "engine/motion/Curve.h"
#include "engine/scene/Component.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "game/critters/CharacterStat.h"

class Label;
class Rectangle;
class StatsAggregator;

// One stat as a bar: what the critter has by itself, what it wears, and the gain or loss of a preview. The parts all
// begin at the left end and lie on top of each other.
class StatBarView final : public Component {
public:
	CharacterStat stat{};

	void UpdateValue(const StatsAggregator& stats, const StatsAggregator& delta, float maxValue, bool removing);

	void List(Members& m) override;
	void OnCreated() override;

private:
	void ShowValue(std::int32_t value, std::int32_t previewed);

	Curve curve{{0, 0}, {1, 1}}; // from the share of the full value to the share of the width
	Ref<Rectangle> barContainer;
	Ref<Rectangle> baseStatsBar;
	Ref<Rectangle> bonusStatsBar;
	Ref<Rectangle> negativeStatsBar;
	Ref<Rectangle> positiveStatsBar;
	Ref<Label> statName; // may be left out
	Ref<Label> statValue;
	Color neutralColor;
	Color positiveColor;
	Color negativeColor;
	std::int32_t baseValue = 0; // added to the number that is shown
	bool percent = false;
};
