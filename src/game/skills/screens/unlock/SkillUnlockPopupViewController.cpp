/*
 * Spreads the purchase over the life of the popup: loading fills the view and starts the roulette,
 * presenting enables taps and unlocks the skill, and dismissing runs the callback that the unlock
 * returned.
 */
#include "game/skills/screens/unlock/SkillUnlockPopupViewController.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/roster/CharacterService.h"
#include "game/skills/CharacterSkillRepository.h"
#include "game/skills/NewSkillHandler.h"

namespace critters {

// The skill is looked up through character, since critter has been moved from; character must
// therefore stay declared before skillHandler.
SkillUnlockPopupViewController::SkillUnlockPopupViewController(
	std::shared_ptr<NewCharacterHandler> critter, std::int32_t skillIndex, ViewControllerContext& context)
	: AnimatedPopupViewController(context),
	  character(std::move(critter)),
	  skillIndex(skillIndex),
	  skillHandler(character->skills().at(skillIndex)) {}

Task<> SkillUnlockPopupViewController::OnLoadComplete(CancellationToken) {
	disposables.Add(view->onTap().Bind(this, &SkillUnlockPopupViewController::Close));
	view->SetSkill(skillHandler, character);
	view->SetSprites(Own(Make<RouletteIcons>(resolver.Reference<CharacterSkillRepository>()))->providers());
	view->StartMotion();
	co_return;
}

void SkillUnlockPopupViewController::OnPresent() {
	view->OnPopupOpen();
	if (skillHandler->availableForPurchase())
		updateCacheCallback = characterService.UnlockSkill(character->uniqueId(), skillIndex);
}

void SkillUnlockPopupViewController::OnDismiss() {
	// The exchange empties the callback, so a second dismissal does not run it again.
	if (const auto update = std::exchange(updateCacheCallback, nullptr)) update();
}

} // namespace critters
