#pragma once

#include "velmora/engine/scene/Component.h"

namespace velmora {
class Object;
}

namespace critters {

// The part of the campaign screen that shows the battle, with a column of buttons on each side.
class CampaignGameplayView final : public Component {
public:
	Ref<Object> leftSideButtons;
	Ref<Object> rightSideButtons;

	void List(Members& m) override;
};

} // namespace critters
