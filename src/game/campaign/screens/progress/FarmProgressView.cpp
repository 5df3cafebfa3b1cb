/*
 * Builds a row of pips from a template and colors it by the current step. SetupSteps must run
 * before SetStep, which only updates existing pips.
 */
#include "game/campaign/screens/progress/FarmProgressView.h"

#include "game/campaign/screens/progress/FarmPip.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

void FarmProgressView::List(Members& m) {
	m("pipTemplate", pipTemplate).Optional("chestTemplate", chestTemplate)("parent", parent);
}

void FarmProgressView::SetupSteps(std::int32_t steps) {
	pips.clear();
	parent->Clear();
	for (std::int32_t i = 0; i < steps; ++i) {
		pips.emplace_back(pipTemplate.Instantiate(parent.get()).Find<FarmPip>());
		pips.back()->SetState(FarmPip::State::NotStarted);
	}
	// Added after the pips and not kept in the list, so SetStep doesn't touch it.
	if (chestTemplate) chestTemplate.Instantiate(parent.get());
}

void FarmProgressView::SetStep(std::int32_t step) {
	using enum FarmPip::State;
	for (std::int32_t i = 0; const Ref<FarmPip>& pip : pips) {
		// With three pips, step 1 gives Complete, Ongoing, NotStarted; step 3 completes all.
		pip->SetState(i < step ? Complete : i == step ? Ongoing : NotStarted);
		++i;
	}
}

} // namespace critters
