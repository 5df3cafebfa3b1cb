#pragma once

#include "velmora/engine/scene/Component.h"

namespace velmora {
class Object;
}

namespace critters {

// The mark of one wave in a FarmProgressView.
class FarmPip final : public Component {
public:
	enum class State { Undefined, NotStarted, Ongoing, Complete };

	Ref<Object> ongoingPip;
	Ref<Object> completePip;
	Ref<Object> completeBar;

	void SetState(State state);

	void List(Members& m) override;
};

} // namespace critters
