/*
 * Fills the details popup of an item from its handler and the balance values. Setup gives the
 * handler to the card, writes the type, rarity, main effect and set bonus itself, and leaves the
 * lines of the secondary effects to EquipmentTexts. A SubStatView switches between an active and a
 * locked half.
 */
#include "game/equipment/screens/cards/EquipmentDetailsPopupView.h"

#include "game/critters/ICharacterInstance.h"
#include "game/critters/screens/information/RarityTag.h"
#include "game/equipment/EquipmentBalanceManager.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/equipment/screens/details/EquipmentTexts.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void SubStatView::List(Members& m) {
	m("activeRoot", activeRoot)("disabledRoot", disabledRoot)("statLabel", statLabel)("statValueLabel", statValueLabel);
}

void SubStatView::Show(
	const ICharacterItemEffectInstance* effect, std::int32_t itemRank, const EquipmentBalanceManager& balance) {
	const bool isActive = effect && effect->unlocked();
	activeRoot->SetActive(isActive);
	disabledRoot->SetActive(!isActive);
	// The effect may be null from here on, and the locked half needs no text.
	if (!isActive) return;
	const std::string name = Localizer::Localize(ToLocalizationKey(effect->effect()));
	const int level = effect->effectLevel();
	statLabel->SetText(
		level == 0 ? name : Format("{0} ({1})", name, Localizer::Localize("small_level_label", level).text()));
	statValueLabel->SetText(Format("+{0}", balance.GetSecondaryStatValue(*effect, itemRank)));
}

void EquipmentDetailsPopupView::List(Members& m) {
	DetailsPopupView::List(m);
	m("equipmentCard", equipmentCard)("equipmentTypeLabel", equipmentTypeLabel)("rarityPill", rarityPill);
	m("equipmentMainStatLabel", equipmentMainStatLabel)("setEffectLabel", setEffectLabel)("subStatViews", subStatViews);
}

void EquipmentDetailsPopupView::Setup(
	const std::shared_ptr<EquipmentHandler>& equipmentHandler, const EquipmentBalanceManager& balance) {
	// The handler has to hold an item, because it is dereferenced at once.
	const ICharacterEquipmentInstance& item = *equipmentHandler->equipmentInstance();
	equipmentCard->Setup(equipmentHandler);
	// Has to follow the card's Setup, which shows the badge again for a new item.
	equipmentCard->HideNewBadge();
	Localizer::ApplyLocalization(equipmentTypeLabel, ToLocalizationKey(item.equipmentType()));
	rarityPill->Show(item.rarity());
	const std::string mainEffect = Localizer::Localize(ToLocalizationKey(item.mainEffect()));
	equipmentMainStatLabel->SetText(Format("{0} +{1}", mainEffect, balance.GetMainStatValue(item)));

	EquipmentTexts::ShowSecondaryEffects(subStatViews, item, balance);

	const EquipmentSet* set = equipmentHandler->set();
	// Set in both cases, so a label hidden for an item without a set returns for the next one.
	setEffectLabel->object().SetActive(set != nullptr);
	if (set) setEffectLabel->SetText(EquipmentTexts::SetBonus(*set));
}

} // namespace critters
