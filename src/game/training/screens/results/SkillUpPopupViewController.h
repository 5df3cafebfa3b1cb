/*
 * Connects a skill that has already been improved with the popup that presents it. After loading,
 * it binds the continue button, fills the view and plays the success sound.
 */
#pragma once

#include "game/events/SoundEvents.h"
#include "game/training/screens/results/SkillUpPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

// Shows a skill that has gained ranks in training.
class SkillUpPopupViewController final : public AnimatedPopupViewController<SkillUpPopupView> {
public:
	NAMED(SkillUpPopupViewController);
	SkillUpPopupViewController(std::shared_ptr<NewSkillHandler> skill, std::shared_ptr<NewCharacterHandler> character,
		std::int32_t formerLevel, ViewControllerContext& context)
		: AnimatedPopupViewController(context),
		  skill(std::move(skill)),
		  character(std::move(character)),
		  formerLevel(formerLevel) {}

private:
	Task<> OnLoadComplete(CancellationToken) override {
		disposables.Add(view->onContinuePressed().Bind(this, &SkillUpPopupViewController::Close));
		view->Setup(skill, character, formerLevel);
		// Setup has just started the bounce, so the sound accompanies the appearing rows.
		PlayUISoundEvent::Trigger(UiSound::UpgradeSuccess);
		co_return;
	}
	Set currenciesToPresent() const override { return NoCurrencies; }

	const std::shared_ptr<NewSkillHandler> skill;
	const std::shared_ptr<NewCharacterHandler> character;
	// Has to be noted before the upgrade, because the skill itself only knows its new rank.
	const std::int32_t formerLevel;
};

} // namespace critters
