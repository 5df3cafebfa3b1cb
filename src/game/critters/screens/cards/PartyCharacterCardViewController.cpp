/*
 * Connects a party slot's card to one critter and keeps it current. Both public setters end in
 * Show, which drops the former critter's bindings, passes the new one to the view and to the base
 * card's controller, binds again and refreshes the notifications. Skill events arrive for all
 * critters and are filtered by unique id. A null critter empties the slot.
 */
#include "game/critters/screens/cards/PartyCharacterCardViewController.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/cards/CharacterCardViewController.h"
#include "game/events/SkillPerformedEvent.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/NewSkillHandler.h"
#include "game/skills/screens/tooltips/PositionalTargetsView.h"

namespace critters {

PartyCharacterCardViewController::PartyCharacterCardViewController(Ref<PartyCharacterCard> view,
	std::shared_ptr<CharacterCardViewController> baseCardViewController, ViewControllerContext& context)
	: ViewController(context, view), baseCardViewController(Own(std::move(baseCardViewController))) {
	// Holds the bindings to the current critter apart from the skill event, so that Show can drop
	// them alone.
	disposables.AddPart(characterDisposables);
	disposables.Add(SkillPerformedEvent::Bind(this, &PartyCharacterCardViewController::OnSkillPerformed));
}

bool PartyCharacterCardViewController::SetCharacterShuffle(Critter critter) {
	// Compare before calling Show, which gives the new critter to the base controller and would
	// make the two equal. Show runs even for the same critter, so its bindings are renewed without
	// the animation.
	const bool shuffled = critter != baseCardViewController->characterHandler();
	if (shuffled) view->Shuffle(critter);
	Show(std::move(critter), false);
	return shuffled;
}

void PartyCharacterCardViewController::Show(Critter critter, bool handleEmptyLayout) {
	// Must come first: otherwise the former critter would keep updating this card.
	characterDisposables.Dispose();
	character_ = critter;
	view->SetCharacter(critter, handleEmptyLayout);
	baseCardViewController->SetCharacter(critter);
	if (critter) BindCritter();
	RefreshNotifications();
}

void PartyCharacterCardViewController::BindCritter() {
	// The value passed is ignored, because RefreshNotifications reads both hints again.
	const auto refresh = [this](bool) { RefreshNotifications(); };
	PartyCharacterCard* card = view.get();
	// Health and experience are invoked at once to fill the card. The level is only bound, so
	// showing a critter plays no level-up particles; a later change does.
	characterDisposables.Add({
		character_->upgradeHints().canUnlockSkillBinder().Bind(this, refresh),
		character_->upgradeHints().canUpgradeRankBinder().Bind(this, refresh),
		character_->maxHp().BindAndInvoke(card, &PartyCharacterCard::UpdateMaxHp),
		character_->currentHp().BindAndInvoke(card, &PartyCharacterCard::UpdateHp),
		character_->maxXp().BindAndInvoke(card, &PartyCharacterCard::UpdateMaxXp),
		character_->currentXp().BindAndInvoke(card, &PartyCharacterCard::UpdateXp),
		character_->currentLevel().Bind(card, [card](std::uint8_t) { card->ShowLevelUpParticle(); }),
	});
}

void PartyCharacterCardViewController::RefreshNotifications() {
	// Without a critter both expressions are false, which clears what the former critter left on
	// the card.
	view->SetNotificationPip(character_ && character_->upgradeHints().canUnlockSkillBinder().value());
	view->SetEvolutionLayout(character_ && character_->upgradeHints().canUpgradeRankBinder().value());
}

void PartyCharacterCardViewController::OnSkillPerformed(const SkillPerformed& performed) {
	if (!view || !character_ || performed.args.characterUniqueId != character_->uniqueId()) return;
	if (!performed.skill || performed.skill->information().isPassive()) return;
	view->PresentSkillUsedTip(*performed.skill, performed.args);
}

void PartyCharacterCardViewController::SetPositionalFrame(bool isTarget, bool isSelected) {
	// A target that is also selected keeps the target colour as tint but gets a white outline. If
	// it is neither, the frame is hidden and its colour doesn't matter.
	view->SetPositionalFrame(isTarget || isSelected);
	const Color color = isTarget ? PositionalTargetsView::TargetColor : PositionalTargetsView::PassedColor;
	view->positionalFrame->SetTint(color);
	view->SetPositionalFrameOutline(isSelected ? Color::White : color);
}

} // namespace critters
