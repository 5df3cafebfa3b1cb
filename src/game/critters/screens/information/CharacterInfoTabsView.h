#pragma once

#include "game/critters/CharacterInfoTabType.h"
#include "game/ui/tabs/BaseTabView.h"
#include "velmora/engine/ui/SizeHint.h"

namespace critters {

// A panel with tabs at its top. The contents of all tabs are children of the same frame.
class CharacterInfoTabsView final : public BaseTabView<CharacterInfoTabType> {
public:
	Ref<Object> frameParent;

	void SetUIReduction() {
		constexpr float Height = 542;
		layoutElement->SetMinimum({-1, Height});
		layoutElement->SetPreferred({-1, Height});
	}
	// Empty if the panel has no such tab.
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

} // namespace critters
