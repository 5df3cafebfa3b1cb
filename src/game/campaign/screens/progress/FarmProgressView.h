#pragma once

#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace velmora {
class Object;
}

namespace critters {

class FarmPip;

// Shows a series of waves with a mark for each, and a chest at the end.
class FarmProgressView final : public Component {
public:
	TemplateRef pipTemplate;
	TemplateRef chestTemplate; // optional
	Ref<Object> parent;

	// Creates the marks, all in the state NotStarted.
	void SetupSteps(std::int32_t steps);
	// Marks this step as ongoing and the previous ones as complete.
	void SetStep(std::int32_t step);

	void List(Members& m) override;

private:
	std::vector<Ref<FarmPip>> pips;
};

} // namespace critters
