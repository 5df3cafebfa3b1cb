#pragma once

#include "base/collections/OrderedMap.h"
#include "engine/scene/Component.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "engine/scene/TemplateRef.h"
#include "game/critters/CharacterStat.h"

#include <memory>

class DynamicStatCell;
class NewCharacterHandler;

// A critter's battle stats as they are right now, with everything that skills and statuses do to them. They change too
// often to be bound, so it polls them.
class DynamicStatsView final : public Component {
public:
	// The first critter decides which stats are listed.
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
