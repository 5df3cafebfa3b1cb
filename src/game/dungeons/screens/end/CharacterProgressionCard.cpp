#include "game/dungeons/screens/end/CharacterProgressionCard.h"

#include "velmora/platform/localization/Localizer.h"

namespace critters {

void CharacterProgressionCard::List(Members& m) {
	m("characterCardView", characterCardView)("xpBar", xpBar)("xpBarLabel", xpBarLabel);
	m("auxTag", auxTag)("auxLabel", auxLabel)("maxLevelColor", maxLevelColor);
}

void CharacterProgressionCard::Setup(const std::shared_ptr<NewCharacterHandler>& critter, std::int64_t earnedXp,
	std::int32_t level, bool hasLevelUp, float xpBarRatio) {
	object().SetActive(critter != nullptr);
	if (!critter) return;
	characterCardView->SetCharacter(critter);
	characterCardView->SetLevel(level);

	const bool isAtCap = level >= critter->maxLevel();
	xpBar->SetValue(isAtCap ? 1 : xpBarRatio);
	xpBarLabel->object().SetActive(!isAtCap);
	xpBarLabel->SetText(Format(Culture::Player, "+ {0:N0} xp", earnedXp));
	auxTag->object().SetActive(isAtCap || hasLevelUp);
	Localizer::ApplyLocalization(auxLabel, isAtCap ? "max_level_label" : "level_up_label");
	if (!isAtCap) return;
	xpBar->fill->SetTint(maxLevelColor);
	auxTag->SetTint(maxLevelColor);
}

} // namespace critters
