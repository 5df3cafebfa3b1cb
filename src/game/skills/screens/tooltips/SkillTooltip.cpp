#include "game/skills/screens/tooltips/SkillTooltip.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/information/RarityTag.h"
#include "game/critters/screens/information/TraitIcon.h"
#include "game/dex/DexSkillData.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/NewSkillHandler.h"
#include "game/skills/screens/buttons/CharacterSkillButtonView.h"
#include "game/skills/screens/tooltips/PositionalTargetsView.h"
#include "game/skills/screens/tooltips/SkillCooldownText.h"
#include "game/tables/SafeValue.h"
#include "game/ui/tooltips/DescriptionTooltipView.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void SkillTooltip::List(Members& m) {
	BaseTooltip::List(m);
	m("skillButtonView", skillButtonView)("rarityLabel", rarityLabel)("traitIcons", traitIcons);
	m("cooldownPill", cooldownPill)("cooldownValueText", cooldownValueText)("skillTypeText", skillTypeText);
	m("skillDescriptionText", skillDescriptionText)("targetPill", targetPill)("targetTypeLabel", targetTypeLabel);
	m("positionalTargets", positionalTargets)("descriptionTooltip", descriptionTooltip);
}

void SkillTooltip::OnCreated() {
	BaseTooltip::OnCreated();
	descriptionTooltip->Setup(skillDescriptionText);
}

void SkillTooltip::Present(const std::shared_ptr<NewSkillHandler>& skill,
	const std::shared_ptr<NewCharacterHandler>& critter, Vector2 position, const SkillTooltipOptions& options) {
	reader.Update(skill, critter);
	const CharacterSkillInformation& information = skill->information();
	PresentContent({information, reader.ProcessTags(information.LocalizedDescriptionString()), information.isPassive(),
					   skill->iconProvider(), skill->skillRank(), EffectiveCooldown(*skill, *critter)},
		position, options);
}

void SkillTooltip::PresentForDex(const DexSkillData& skillData, const SkillDescriptionTagReader& dexReader,
	Vector2 position, const SkillTooltipOptions& options) {
	reader = dexReader;
	const CharacterSkillInformation& information = *skillData.skillInfo;
	const float cooldown = skillData.isPassive() ? 0 : GetSafeValue(information.cooldownPerRank, skillData.rank);
	PresentContent(
		{information, skillData.description, skillData.isPassive(), skillData.iconProvider, skillData.rank, cooldown},
		position, options);
}

void SkillTooltip::PresentContent(const Content& content, Vector2 position, const SkillTooltipOptions& options) {
	descriptionTooltip->HideTooltip();
	Localizer::ApplyLocalization(title, content.information.Name());
	skillDescriptionText->SetText(content.description);
	Localizer::ApplyLocalization(skillTypeText, content.isPassive ? "passive_key" : "active_key");
	rarityLabel->Show(content.information.rarity);
	traitIcons->object().SetActive(options.showTrait);
	traitIcons->Show(content.information.traits);
	SetupSkillIcon(content, options.showIcon);
	cooldownPill->SetActive(options.showCooldown && content.cooldown > 0);
	Localizer::ApplyLocalization(cooldownValueText, "cooldown_value", CooldownNumber(content.cooldown));
	SetupTargetInfo(content.information, options.showTarget);
	BaseTooltip::Present(position, options.animated);
}

void SkillTooltip::SetupSkillIcon(const Content& content, bool shown) {
	skillButtonView->object().SetActive(shown);
	if (!shown) return;
	skillButtonView->SetEnabledLayout(content.rank);
	skillButtonView->SetPassive(content.isPassive);
	skillButtonView->SetIconProvider(content.icon);
}

void SkillTooltip::SetupTargetInfo(const CharacterSkillInformation& information, bool shown) {
	const std::string key = ToLocalizationKey(information.target);
	const bool hasDots = positionalTargets->Show(information);
	const bool hasName = !hasDots && !key.empty();
	targetPill->SetActive(shown && (hasDots || hasName));
	targetTypeLabel->object().SetActive(hasName);
	if (hasName) Localizer::ApplyLocalization(targetTypeLabel, key);
}

void SkillTooltip::OnPointerClick(const Pointer& pointer) {
	descriptionTooltip->HandlePointerClickWithSkill(pointer, reader);
}

} // namespace critters
