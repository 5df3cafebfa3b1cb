#pragma once

#include "game/critters/OrderingMode.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

class BreedingParentView;
class Egg;
class IncreaseRosterButtonView;
class VirtualVerticalGridScrollV2;

// The breeding screen: two parents above their egg, and the grid from which they are selected.
class BreedingView final : public BaseAnimatedPopupView {
public:
	Ref<BreedingParentView> left;
	Ref<BreedingParentView> right;
	Ref<Egg> centerEgg;
	Ref<UiButton> changeFilterButton;
	Ref<UiButton> hatchButton;
	Ref<Object> selectCrittersTextParent;
	Ref<IncreaseRosterButtonView> increaseRosterButtonView;
	Ref<VirtualVerticalGridScrollV2> characterGridView;

	// An amount of 0 shows "free".
	void SetBreedingCostText(const std::string& key, std::int64_t amount);
	void SetBreedingLines(bool shown);
	void SetFilter(OrderingMode orderingMode);
	// Moves the parents' parts into the egg, and then the egg to the middle of the screen.
	Task<> AnimateEgg(CancellationToken cancellation);

	void List(Members& m) override;

private:
	Ref<Label> filterText;
	std::vector<Ref<Object>> animateToCenterOnHatch;
	std::vector<Ref<Object>> breedingLines;
};

} // namespace critters
