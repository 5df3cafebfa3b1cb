#pragma once

#include "engine/scene/Component.h"

class Object;

// One wave on the track to a chest.
class FarmPip final : public Component {
public:
	enum class State { Undefined, NotStarted, Ongoing, Complete };

	Ref<Object> ongoingPip;
	Ref<Object> completePip;
	Ref<Object> completeBar;

	void SetState(State state);

	void List(Members& m) override;
};
