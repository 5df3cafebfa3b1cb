/*
 * Fills in the texts of the purchased skill, supplies the roulette pieces with icons, and turns
 * taps into a skip or a tap event. SetSkill has to be called before the roulette runs, because the
 * pieces fetch the skill's icon from the handler stored there. The flag motionComplete is set both
 * by a skipping tap and by the end of the roulette.
 */
#include "game/skills/screens/unlock/SkillUnlockPopupView.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/information/RarityTag.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/NewSkillHandler.h"
#include "game/skills/SkillDescriptionTagReader.h"
#include "game/skills/screens/unlock/SkillRoulettePiece.h"
#include "game/skills/screens/unlock/SkillUnlockPopupMotionHandler.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/random/Random.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {
constexpr double DetailsTime = 0.3; // seconds
}

void SkillUnlockPopupView::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	m("slotMachineButton", slotMachineButton)("detailsPanel", detailsPanel)("skillName", skillName);
	m("skillDescription", skillDescription)("skillTier", skillTier)("skillRange", skillRange)("skillType", skillType);
	m("motionHandler", motionHandler)("pieces", pieces);
}

void SkillUnlockPopupView::SetSkill(
	std::shared_ptr<NewSkillHandler> newSkill, const std::shared_ptr<NewCharacterHandler>& critter) {
	// The parameter is empty after this, so the code below has to use the member.
	skill = std::move(newSkill);
	const CharacterSkillInformation& information = skill->information();
	Localizer::ApplyLocalization(skillName, information.Name());
	skillDescription->SetText(
		SkillDescriptionTagReader(skill, critter).ProcessTags(information.LocalizedDescriptionString()));
	skillTier->Show(information.rarity);
	skillRange->SetText(
		information.isPassive() ? Localizer::Localize("passive_key").text() : information.LocalizedRange());
	skillType->SetText(Localized(information.traits));
}

void SkillUnlockPopupView::SetSprites(RouletteIcons::Providers sprites) {
	skillSprites = std::move(sprites);
	// Without icons the pieces keep what they show, instead of being given null.
	if (skillSprites.empty()) return;
	for (const auto& piece : pieces) piece->SetSprite(GetRandomSprite());
}

void SkillUnlockPopupView::StartMotion() { motionHandler->StartMotion(); }

void SkillUnlockPopupView::OnPopupOpen() { slotMachineButton->clicked().Bind(this, &SkillUnlockPopupView::HandleTap); }

std::shared_ptr<IAsyncSpriteProvider> SkillUnlockPopupView::GetRandomSprite() const {
	if (skillSprites.empty()) return nullptr;
	// Each call draws anew, so several pieces can show the same icon.
	return skillSprites[Random::Range(0, static_cast<std::int32_t>(skillSprites.size()))];
}

std::shared_ptr<IAsyncSpriteProvider> SkillUnlockPopupView::GetSkillIcon() const { return skill->iconProvider(); }

void SkillUnlockPopupView::OnRouletteFinished() {
	motionComplete = true;
	detailsPanel->SetActive(true);
	// The panel starts at scale 0 and grows; OutBack carries it slightly beyond 1 before it
	// settles.
	detailsPanel->transform().SetScale(0);
	ScaleTo(*detailsPanel, 1, DetailsTime).SetEasing(Easing::OutBack);
}

void SkillUnlockPopupView::HandleTap() {
	// A tap during the animation finds false, sets the flag and skips. The next tap finds true and
	// goes on, even if the accelerated clip has not ended yet. After a run without a skip the flag
	// is already set, so the first tap goes on.
	if (!std::exchange(motionComplete, true)) return motionHandler->SkipMotion();
	// The event is raised once, however often the button is tapped.
	if (!std::exchange(tapped, true)) tap.Trigger();
}

} // namespace critters
