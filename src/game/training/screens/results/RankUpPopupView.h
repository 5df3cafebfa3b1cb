/*
 * Fills a rank-up popup from the critter's current state. Setup reads everything once, so the
 * critter must have its new rank before the call, and later changes need another call.
 */
#pragma once

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/information/CharacterInformationView.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/AsyncImage.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

// Shows a critter with its new rank and its new maximum level, without comparing stats.
class RankUpPopupView final : public BaseAnimatedPopupView {
public:
	void Setup(const std::shared_ptr<NewCharacterHandler>& critter) {
		information->SetCharacter(*critter);
		characterImage->SetProvider(critter);
		// The maximum level counts from 0, so 19 is shown as 20.
		characterMaxLevel->SetText(std::to_string(critter->maxLevel() + 1));
		// The critter's name is the argument of the localized sentence.
		Localizer::ApplyLocalization(celebrationText, "rank_up_text_short", critter->name());
	}

	void List(Members& m) override {
		BaseAnimatedPopupView::List(m);
		m("information", information)("characterImage", characterImage)("characterMaxLevel", characterMaxLevel);
		m("celebrationText", celebrationText);
	}

private:
	Ref<CharacterInformationView> information;
	Ref<AsyncImage> characterImage;
	Ref<Label> characterMaxLevel;
	Ref<Label> celebrationText;
};

} // namespace critters
