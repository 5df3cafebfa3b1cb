#pragma once

#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

// The screen of a dungeon run: the battle, and below it the party and the loot bar.
class DungeonModeView final : public Component {
public:
	Ref<Object> verticalLayoutParent;
	Ref<Object> belowBattle;

	void List(Members& m) override { m("verticalLayoutParent", verticalLayoutParent)("belowBattle", belowBattle); }
};

} // namespace critters
