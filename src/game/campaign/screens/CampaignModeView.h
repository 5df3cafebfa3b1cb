#pragma once

#include "engine/scene/Component.h"

class Object;

// The whole campaign screen: the battle, the party below it, the selected critter, and the menu bar.
class CampaignModeView final : public Component {
public:
	Ref<Object> verticalLayoutParent; // its children anchor themselves; the battle takes the height that is left
	Ref<Object> infoTabsParent;

	void List(Members& m) override;
};
