/*
 * Derives the alpha of a piece from its depth in each late update, and asks the view for another
 * icon when the piece has just become invisible. ForceSprite ends the main piece's random first
 * round early.
 */
#include "game/skills/screens/unlock/SkillRoulettePiece.h"

#include "game/skills/screens/unlock/SkillUnlockPopupView.h"
#include "game/ui/widgets/AsyncImage.h"
#include "velmora/engine/picture/Group.h"

namespace critters {

void SkillRoulettePiece::List(Members& m) {
	m("view", view)("icon", icon)("center", center)("canvasGroup", canvasGroup);
	m("divider", divider)("offset", offset)("isMain", isMain);
}

void SkillRoulettePiece::SetSprite(std::shared_ptr<IAsyncSpriteProvider> provider) {
	icon->DisableFade();
	icon->SetProvider(std::move(provider));
}

void SkillRoulettePiece::ForceSprite() {
	firstPresentation = false;
	SetSprite(view->GetSkillIcon());
}

void SkillRoulettePiece::OnLateUpdate() {
	const float before = canvasGroup->alpha();
	const float nearness = center->transform().worldPosition().z - object().transform().worldPosition().z;
	// With divider 2 and offset 0.5, a piece whose z is 1 below the center gets alpha 1, and one
	// whose z is 1 above gets 0.
	canvasGroup->SetAlpha(nearness / divider + offset);
	if (before > 0 && canvasGroup->alpha() <= 0) ChangeSprite();
}

void SkillRoulettePiece::ChangeSprite() {
	const bool showsSkill = isMain && !std::exchange(firstPresentation, false);
	// A null provider leaves the current icon in place.
	if (auto provider = showsSkill ? view->GetSkillIcon() : view->GetRandomSprite()) SetSprite(std::move(provider));
}

} // namespace critters
