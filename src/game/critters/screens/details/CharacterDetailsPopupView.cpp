/*
 * Fills the popup's labels and images from a critter and from stats that the caller has already
 * computed. Setup copies the values once and binds nothing, so later changes of the critter don't
 * reach the labels.
 */
#include "game/critters/screens/details/CharacterDetailsPopupView.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/information/CharacterInformationView.h"
#include "game/critters/screens/stats/FirstLevelStats.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/wallet/AmountText.h"
#include "velmora/engine/text/Label.h"

namespace critters {

void CharacterDetailsPopupView::List(Members& m) {
	// The base lists its own members first; the names here are the keys under which this view's
	// references are listed.
	DetailsPopupView::List(m);
	m("characterImage", characterImage)("backgroundImage", backgroundImage)("information", information);
	m("maxLevelValueLabel", maxLevelValueLabel)("powerLevelValueLabel", powerLevelValueLabel);
	m("hpLevelValueLabel", hpLevelValueLabel)("atkLevelValueLabel", atkLevelValueLabel);
	m("defLevelValueLabel", defLevelValueLabel);
}

void CharacterDetailsPopupView::Setup(const std::shared_ptr<NewCharacterHandler>& critter,
	std::shared_ptr<IAsyncSpriteProvider> backgroundSpriteProvider, const FirstLevelStats& stats) {
	// The critter itself serves as the provider of its image.
	characterImage->SetProvider(critter);
	backgroundImage->SetProvider(std::move(backgroundSpriteProvider));
	information->SetCharacter(*critter);
	// Levels count from 0, so a maximum level of 19 is shown as 20.
	maxLevelValueLabel->SetText(std::to_string(critter->maxLevel() + 1));
	powerLevelValueLabel->SetText(ToGroupedString(stats.power));
	hpLevelValueLabel->SetText(ToGroupedString(stats.hp));
	atkLevelValueLabel->SetText(ToGroupedString(stats.attack));
	defLevelValueLabel->SetText(ToGroupedString(stats.defense));
}

} // namespace critters
