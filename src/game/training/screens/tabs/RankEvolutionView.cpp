#include "game/training/screens/tabs/RankEvolutionView.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/information/RankStars.h"
#include "game/training/screens/tabs/UpgradeXpBar.h"
#include "game/ui/widgets/Visibility.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void RankEvolutionView::List(Members& m) {
	BaseUpgradeView::List(m);
	m("fromRankStars", fromRankStars)("toRankStars", toRankStars)("rankUpgradeText", rankUpgradeText);
	m("maxLevelBeforeTex", maxLevelBeforeTex)("maxLevelAfterTex", maxLevelAfterTex)("maxRankText", maxRankText);
	m("rankComponents", rankComponents)("maxRankComponents", maxRankComponents);
	m("xpBar", xpBar)("evolutionArrow", evolutionArrow);
}

void RankEvolutionView::ShowState(State state) {
	slots->OpenFirst(state == State::Ready ? selectedCharacter->rank() + 1u : 0);
	SwitchMany(rankComponents, state == State::Ready);
	SwitchMany(maxRankComponents, state == State::MaxRank);
	rankUpgradeText->object().SetActive(state == State::LowLevel);
	upgradeButton->SetActive(state != State::MaxRank);
	SetAuxState(state == State::LowLevel);
}

void RankEvolutionView::SetupLowLevel() {
	ShowState(State::LowLevel);
	SetUpgradeButtonState(false);
	Localizer::ApplyLocalization(
		auxText, "critter_must_level_up_text_evolve", selectedCharacter->name(), selectedCharacter->maxLevel() + 1);
	Localizer::ApplyLocalization(rankUpgradeText, "critter_evolve_text");
}

void RankEvolutionView::SetupEvolution(std::uint8_t maxLevelBefore, std::uint8_t maxLevelAfter) {
	ShowState(State::Ready);
	slots->Clean();
	fromRankStars->Show(selectedCharacter->rank());
	toRankStars->Show(selectedCharacter->rank() + 1);
	Localizer::ApplyLocalization(maxLevelBeforeTex, "max_level_text", maxLevelBefore + 1);
	Localizer::ApplyLocalization(maxLevelAfterTex, "max_level_text", maxLevelAfter + 1);
}

void RankEvolutionView::SetupMaxRank(const NewCharacterHandler& critter) {
	ShowState(State::MaxRank);
	Localizer::ApplyLocalization(maxRankText, "critter_max_evolution_label", critter.name());
}

void RankEvolutionView::UpdateXpBar() {
	xpBar->Show(*selectedCharacter);
	evolutionArrow->SetActive(selectedCharacter->upgradeHints().CanUpgradeRank());
}

} // namespace critters
