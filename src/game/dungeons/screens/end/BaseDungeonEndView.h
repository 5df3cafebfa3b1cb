#pragma once

#include "game/dungeons/screens/end/CharacterProgressionCard.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"

namespace critters {

// The base of the victory and defeat popups: a card for each party slot.
class BaseDungeonEndView : public BaseAnimatedPopupView {
public:
	std::vector<Ref<CharacterProgressionCard>> characterCardViews;

	void List(Members& m) override {
		BaseAnimatedPopupView::List(m);
		m("characterCardViews", characterCardViews);
	}
	void OnCreated() override {
		BaseAnimatedPopupView::OnCreated();
		for (const auto& card : characterCardViews) card->object().SetActive(false);
	}
};

} // namespace critters
