#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/TemplateRef.h"

class FarmPip;
class Object;

// A track of waves, one pip each, with a chest at its end.
class FarmProgressView final : public Component {
public:
	TemplateRef pipTemplate;
	TemplateRef chestTemplate; // optional
	Ref<Object> parent;

	// None of them has started.
	void SetupSteps(std::int32_t steps);
	// That one is under way, those before it are complete.
	void SetStep(std::int32_t step);

	void List(Members& m) override;

private:
	std::vector<Ref<FarmPip>> pips;
};
