#pragma once

#include "game/critters/CharacterStat.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/scene/TemplateRef.h"

#include <memory>

namespace critters {

class DynamicStatCell;
class NewCharacterHandler;

// Shows a critter's current battle stats, including all temporary changes. It polls them at a fixed rate, since they
// change too often for events.
class DynamicStatsView final : public Component {
public:
	// The stats are selected with the first critter, and stay the same for later ones.
	void Setup(std::shared_ptr<NewCharacterHandler> critter);

	void List(Members& m) override { m("cellTemplate", cellTemplate)("grid", grid)("updateRate", updateRate); }
	void OnUpdate() override;

private:
	float ValueOf(CharacterStat stat) const;

	TemplateRef cellTemplate;
	Ref<Object> grid;
	float updateRate = 0.25f; // seconds
	OrderedMap<CharacterStat, Ref<DynamicStatCell>> statsShown;
	std::shared_ptr<NewCharacterHandler> savedHandler;
	double timer = 0;
	bool hasSetup = false;
};

} // namespace critters
