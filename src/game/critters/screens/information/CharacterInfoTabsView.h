#pragma once

#include "engine/ui/SizeHint.h"
#include "game/critters/CharacterInfoTabType.h"
#include "game/ui/tabs/BaseTabView.h"

// A sheet with tabs on its upper edge. The contents of all tabs lie on top of each other in its frame.
class CharacterInfoTabsView final : public BaseTabView<CharacterInfoTabType> {
public:
	Ref<Object> frameParent;

	void SetUIReduction() {
		constexpr float Height = 542;
		layoutElement->SetMinimum({-1, Height});
		layoutElement->SetPreferred({-1, Height});
	}
	// None for a tab that is not listed.
	std::optional<Vector3> TabPosition(CharacterInfoTabType tab) const {
		const auto button = FindButton(tab);
		return button ? std::optional(button->object().transform().worldPosition()) : std::nullopt;
	}

	void List(Members& m) override {
		BaseTabView::List(m);
		m("frameParent", frameParent)("layoutElement", layoutElement);
	}
	void OnStarted() override { SetUIReduction(); }

private:
	Ref<SizeHint> layoutElement;
};
