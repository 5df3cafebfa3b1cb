#pragma once

#include "game/critters/CharacterStat.h"
#include "velmora/engine/math/Color.h"
#include "velmora/engine/motion/Curve.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace velmora {
class Label;
class Rectangle;
} // namespace velmora

namespace critters {

class StatsAggregator;

// A stat as a bar with several parts: the critter's own value, the bonus of its equipment, and the previewed gain or
// loss. All parts start at the left and overlap.
class StatBarView final : public Component {
public:
	CharacterStat stat{};

	void UpdateValue(const StatsAggregator& stats, const StatsAggregator& delta, float maxValue, bool removing);

	void List(Members& m) override;
	void OnCreated() override;

private:
	void ShowValue(std::int32_t value, std::int32_t previewed);

	Curve curve{{0, 0}, {1, 1}}; // maps the fraction of the full value to the fraction of the width
	Ref<Rectangle> barContainer;
	Ref<Rectangle> baseStatsBar;
	Ref<Rectangle> bonusStatsBar;
	Ref<Rectangle> negativeStatsBar;
	Ref<Rectangle> positiveStatsBar;
	Ref<Label> statName; // optional
	Ref<Label> statValue;
	Color neutralColor;
	Color positiveColor;
	Color negativeColor;
	std::int32_t baseValue = 0; // added to the displayed number
	bool percent = false;
};

} // namespace critters
