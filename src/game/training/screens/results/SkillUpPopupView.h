/*
 * Declares the view that compares a skill's former and new level. Its owner calls Setup once the
 * view has loaded, which also starts the animation, and listens to onContinuePressed to close the
 * popup.
 */
#pragma once

#include "game/training/screens/results/BounceIn.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"

namespace velmora {
class ParticleSystem;
}

namespace critters {

class AsyncImage;
class NewCharacterHandler;
class NewSkillHandler;
class RarityTag;
class SkillTooltip;

// Celebrates a skill that has gained ranks, and describes its new effect.
class SkillUpPopupView final : public BaseAnimatedPopupView {
public:
	IEventBinder<>& onContinuePressed() { return continueButton->clicked(); }

	// The former level counts from 0, like the skill's own rank. It cannot be derived from the
	// skill, which may have gained several ranks at once.
	void Setup(const std::shared_ptr<NewSkillHandler>& skill, const std::shared_ptr<NewCharacterHandler>& character,
		std::int32_t formerLevel);

	void List(Members& m) override;
	void OnDestroyed() override;

private:
	Ref<AsyncImage> skillIcon;
	Ref<SkillTooltip> skillTooltip;
	Ref<RarityTag> rarityPill;
	Ref<Label> skillNameLabel;
	Ref<Label> skillRankFromLabel;
	Ref<Label> skillRankToLabel;
	Ref<ParticleSystem> skillBGParticles;
	Ref<UiButton> continueButton;
	std::vector<Ref<Object>> motionTargets;
	BounceIn bounceIn;
	Tween sequence;
};

} // namespace critters
