#pragma once

#include "game/critters/screens/cards/AdvancedCharacterCardView.h"
#include "game/critters/screens/cards/CharacterCardViewController.h"

namespace critters {

// A critter card with bars that follow the critter's health and experience. The view belongs to the creator.
class AdvancedCharacterCardViewController final : public CharacterCardViewController {
public:
	AdvancedCharacterCardViewController(Ref<AdvancedCharacterCardView> view, ViewControllerContext& context)
		: CharacterCardViewController(view, context), advancedView(view) {}

	void SetCharacter(Critter critter) override;

private:
	void ShowBars();

	const Ref<AdvancedCharacterCardView> advancedView;
};

} // namespace critters
