#include "game/skills/screens/tooltips/SkillUnlockTooltip.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/ui/widgets/UiButton.h"
#include "game/wallet/ItemType.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void ShowSkillPrice(UiButton& button, std::int64_t skillCost) {
	button.SetTextWithAmount(Localizer::Localize("activate_skill_label"), skillCost, UIButtonIcon::Coin,
		ToTextColor(ItemType::SoftCurrency));
}

void SkillUnlockTooltip::List(Members& m) {
	BaseTooltip::List(m);
	m("skillUnlockText", skillUnlockText)("skillUnlockButton", skillUnlockButton);
	m("skillLockedPanel", skillLockedPanel)("skillLockedText", skillLockedText);
}

void SkillUnlockTooltip::PresentSkillUnlockTooltip(
	const Vector3& position, const NewCharacterHandler& critter, std::int64_t skillCost) {
	Localizer::ApplyLocalization(skillUnlockText, "activate_skill_text", critter.name());
	ShowSkillPrice(*skillUnlockButton, skillCost);
	ShowForm(false, position);
}

void SkillUnlockTooltip::PresentSkillLockedTooltip(const Vector3& position, std::int32_t levelRequirement) {
	Localizer::ApplyLocalization(skillLockedText, "skill_locked_text", levelRequirement);
	ShowForm(true, position);
}

void SkillUnlockTooltip::ShowForm(bool isLocked, const Vector3& position) {
	skillLockedPanel->SetActive(isLocked);
	skillUnlockText->object().SetActive(!isLocked);
	skillUnlockButton->SetActive(!isLocked);
	Present(position.flat());
}

void SkillUnlockTooltip::AddCallback(std::function<void()> onSkillUnlockPressed) {
	skillUnlockButton->RemoveAllListeners();
	skillUnlockButton->AddListener(std::move(onSkillUnlockPressed));
	skillUnlockButton->clicked().Bind(this, &SkillUnlockTooltip::Hide);
}

} // namespace critters
