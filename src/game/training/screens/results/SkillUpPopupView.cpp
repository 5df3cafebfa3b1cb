/*
 * Fills the popup for an improved skill and bounces its parts in. Setup does both in one call, so
 * it needs the skill with its new rank already applied, and the former level from the caller. The
 * running tween is kept in a member so that OnDestroyed can stop it.
 */
#include "game/training/screens/results/SkillUpPopupView.h"

#include "game/critters/screens/information/RarityTag.h"
#include "game/skills/NewSkillHandler.h"
#include "game/skills/screens/tooltips/SkillTooltip.h"
#include "game/ui/widgets/AsyncImage.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/motion/ParticleSystem.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void SkillUpPopupView::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	m("skillIcon", skillIcon)("skillTooltip", skillTooltip)("rarityPill", rarityPill)("skillNameLabel", skillNameLabel);
	m("skillRankFromLabel", skillRankFromLabel)("skillRankToLabel", skillRankToLabel);
	m("skillBGParticles", skillBGParticles)("continueButton", continueButton)("motionTargets", motionTargets);
	bounceIn.List(m);
}

void SkillUpPopupView::OnDestroyed() {
	BaseAnimatedPopupView::OnDestroyed();
	sequence.Kill();
}

void SkillUpPopupView::Setup(const std::shared_ptr<NewSkillHandler>& skill,
	const std::shared_ptr<NewCharacterHandler>& character, std::int32_t formerLevel) {
	skillTooltip->Present(skill, character, {}, {.showTrait = true, .animated = false});
	// The tint is set before Play, so that the effect starts in the color of the rarity.
	skillBGParticles->tint = ToColor(skill->rarity());
	skillBGParticles->Play();
	skillIcon->SetProvider(skill->iconProvider());
	Localizer::ApplyLocalization(skillNameLabel, skill->information().Name());
	rarityPill->Show(skill->rarity());
	const std::string level = Localizer::Localize("level_label");
	// Both levels count from 0: a former level of 2 and a present rank of 4 are shown as 3 and 5.
	skillRankFromLabel->SetText(Format("{0} {1}", level, formerLevel + 1));
	skillRankToLabel->SetText(Format("{0} {1}", level, skill->skillRank() + 1));

	Sequence rows;
	// Hides the targets at once, then scales them up together after one group delay.
	bounceIn.Add(rows, motionTargets);
	sequence = rows;
}

} // namespace critters
