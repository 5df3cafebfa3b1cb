/*
 * Reveals the steps of a guide one group at a time. OnCreated puts all groups into one sequence,
 * with a start time that grows with the group's number, and OnDestroyed kills that sequence.
 */
#pragma once

#include "game/training/screens/results/BounceIn.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"

namespace critters {

// Explains evolution in steps that appear one after another.
class EvolutionGuidePopupView final : public BaseAnimatedPopupView {
public:
	IEventBinder<>& onCloseButtonPressed() { return closeButton->clicked(); }

	void List(Members& m) override {
		BaseAnimatedPopupView::List(m);
		m("groups", groups)("closeButton", closeButton);
		bounceIn.List(m);
	}
	void OnCreated() override {
		BaseAnimatedPopupView::OnCreated();
		Sequence steps;
		// Numbers start at 1, so with a delay of 1 second the groups start after 1, 2 and 3
		// seconds. Add also hides each group at once, so later steps are not visible early.
		for (int number = 0; const MotionGroup& group : groups) bounceIn.Add(steps, group.transforms, ++number);
		sequence = steps;
	}
	void OnDestroyed() override {
		BaseAnimatedPopupView::OnDestroyed();
		sequence.Kill();
	}

private:
	struct MotionGroup {
		std::vector<Ref<Object>> transforms;

		void List(Members& m) { m("transforms", transforms); }
	};

	std::vector<MotionGroup> groups;
	Ref<UiButton> closeButton;
	BounceIn bounceIn{.delayBetweenGroups = 1};
	Tween sequence;
};

} // namespace critters
