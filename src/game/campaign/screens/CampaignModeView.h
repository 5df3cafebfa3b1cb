#pragma once

#include "velmora/engine/scene/Component.h"

namespace velmora {
class Object;
}

namespace critters {

// The campaign screen: the battle, the party below it, the details of the selected critter, and the menu bar.
class CampaignModeView final : public Component {
public:
	Ref<Object> verticalLayoutParent; // the battle gets the height that the other children leave
	Ref<Object> infoTabsParent;

	void List(Members& m) override;
};

} // namespace critters
