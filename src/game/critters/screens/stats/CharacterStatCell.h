#pragma once

#include "game/critters/CharacterStat.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace velmora {
class Label;
}

namespace critters {

class StatsAggregator;

// One stat in a CharacterStatsView.
class BaseStatCell : public Component {
public:
	virtual CharacterStat stat() const = 0;
	virtual void SetName(const std::string& nameKey) = 0;
	virtual void Set(const StatsAggregator& stats, const StatsAggregator& deltaStats) = 0;
};

// A stat as text: the base value, the bonus in blue, and the previewed change in brackets.
class CharacterStatCell final : public BaseStatCell {
public:
	CharacterStat stat() const override { return stat_; }
	void SetName(const std::string& nameKey) override;
	void Set(const StatsAggregator& stats, const StatsAggregator& deltaStats) override;

	void List(Members& m) override;

private:
	CharacterStat stat_{};
	Ref<Label> statName; // optional, for cells with an icon
	Ref<Label> statValue;
};

} // namespace critters
