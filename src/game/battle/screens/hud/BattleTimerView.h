#pragma once

#include "velmora/base/time/TimeSpan.h"
#include "velmora/engine/scene/Component.h"

namespace velmora {
class Label;
}

namespace critters {

// Shows a time in minutes and seconds.
class BattleTimerView final : public Component {
public:
	Ref<Label> timer;

	void SetTime(TimeSpan time);

	void List(Members& m) override;
};

} // namespace critters
