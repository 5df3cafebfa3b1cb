/*
 * Shows one item, or an empty slot, and turns button clicks into events that carry the item. The
 * buttons are driven by a table that pairs an option flag with a button, a style and an event;
 * binding, visibility and locking loop over it. Present stores the item, picks the layout, fills
 * in the texts and refreshes the buttons before the base tooltip appears. The shown item and the
 * locked options are kept between calls, so locks set for one item also apply to the next until
 * the host changes them.
 */
#include "game/equipment/screens/details/EquipmentDetailsTooltip.h"

#include "game/critters/screens/information/RarityTag.h"
#include "game/equipment/EquipmentBalanceManager.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/equipment/screens/cards/EquipmentDetailsPopupView.h"
#include "game/equipment/screens/details/EquipmentTexts.h"
#include "game/rules/Defines.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/UiButton.h"
#include "game/ui/widgets/Visibility.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

// One row of the button table. It holds references to the tooltip's own buttons and events, so a
// row can be a short-lived temporary.
struct EquipmentDetailsTooltip::Action {
	Options option;
	UiButton& button;
	UIButtonStyle style;
	BindableEvent<Equipment>& pressed;

	// Tests a single flag. With Sell | Equip (6), Sell gives 6 & 2 = 2 and is in, while Upgrade
	// gives 6 & 1 = 0 and is not.
	bool IsIn(Options options) const { return (options & option) != Options::None; }
};

// Builds the table afresh on each call. It dereferences the button members, so those must be set
// before the first call, which OnCreated makes.
std::vector<EquipmentDetailsTooltip::Action> EquipmentDetailsTooltip::actions() {
	return {
		{Options::Upgrade, *upgradeButton, UIButtonStyle::Neutral, onUpgradePressed},
		{Options::Sell, *sellButton, UIButtonStyle::Sell, onSellPressed},
		{Options::Equip, *equipButton, UIButtonStyle::Action, onEquipPressed},
		{Options::Remove, *removeButton, UIButtonStyle::Action, onRemovePressed},
		{Options::Manage, *manageButton, UIButtonStyle::Action, onManagePressed},
	};
}

void EquipmentDetailsTooltip::List(Members& m) {
	BaseTooltip::List(m);
	m("equipmentCard", equipmentCard)("rarityLabel", rarityLabel)("sellPriceLabel", sellPriceLabel);
	m("equipmentMainEffectNameLabel", equipmentMainEffectNameLabel);
	m("equipmentMainEffectValueLabel", equipmentMainEffectValueLabel)("subEffects", subEffects);
	m("bonusEffectLabel", bonusEffectLabel)("bonusEffectIcon", bonusEffectIcon);
	m("upgradeButton", upgradeButton)("sellButton", sellButton)("equipButton", equipButton);
	m("removeButton", removeButton)("manageButton", manageButton)("buttons", buttons);
	m("nullLayoutActiveObjects", nullLayoutActiveObjects)("nullLayoutInactiveObjects", nullLayoutInactiveObjects);
	m("parentNotNullWidth", parentNotNullWidth)("parentNullWidth", parentNullWidth);
}

void EquipmentDetailsTooltip::OnCreated() {
	BaseTooltip::OnCreated();
	equipmentCard->DisableIconFade();
	bonusEffectIcon->DisableFade();
	// The lambda captures the event member by reference, not the table row, which is gone after
	// the loop. It reads equipment_ at the time of the click, so one binding serves whatever item
	// is presented later.
	for (const Action& action : actions())
		action.button.clicked().Bind(this, [this, &pressed = action.pressed] { pressed.Set(equipment_); });
}

// Sets visibility alone; whether a visible button can be pressed is decided in RefreshButtons. The
// container is hidden too when no option is chosen.
void EquipmentDetailsTooltip::WithOptions(Options options) {
	for (const Action& action : actions()) action.button.SetActive(action.IsIn(options));
	buttons->SetActive(options != Options::None);
}

void EquipmentDetailsTooltip::SetLockedOptions(Options options) {
	lockedOptions = options;
	RefreshButtons();
}

// Works out text, style and interactivity from the current item and lockedOptions. It must run
// after either of them changes, which is why both SetLockedOptions and Present call it.
void EquipmentDetailsTooltip::RefreshButtons() {
	// An empty slot has no level and counts as not at the maximum.
	const bool isAtMaxLevel = equipment_ && equipment_->equipmentInstance()->level() >= Defines::MaxEquipmentLevel;
	upgradeButton->SetText(Localizer::Localize(isAtMaxLevel ? "max_level_label" : "upgrade_label"));
	for (const Action& action : actions()) {
		// At the maximum level the upgrade button is locked even if the host did not lock it.
		const bool isLocked = action.IsIn(lockedOptions) || (action.option == Options::Upgrade && isAtMaxLevel);
		action.button.SetInteractable(!isLocked);
		action.button.SetButtonStyle(isLocked ? UIButtonStyle::Disabled : action.style);
	}
}

void EquipmentDetailsTooltip::Present(
	Vector2 position, Equipment item, const EquipmentBalanceManager& balance, std::int64_t sellPrice) {
	// Stored first, because ShowItem and RefreshButtons read the member and not the parameter.
	equipment_ = std::move(item);
	const bool isItem = equipment_ != nullptr;
	SwitchMany(nullLayoutActiveObjects, !isItem);
	SwitchMany(nullLayoutInactiveObjects, isItem);
	// The two layouts differ in width; a tooltip with a fixed position keeps the width it has.
	if (!fixedPosition) body->SetWidth(isItem ? parentNotNullWidth : parentNullWidth);
	// ShowItem dereferences equipment_, so it is skipped for an empty slot. The labels then keep
	// their old texts, and the layout switch above decides what is visible.
	if (isItem) ShowItem(balance, sellPrice);
	RefreshButtons();
	BaseTooltip::Present(position);
}

void EquipmentDetailsTooltip::PresentFor(
	const EquipmentCard& card, const EquipmentBalanceManager& balance, std::int64_t sellPrice) {
	// The card's anchor is in world space; its depth is dropped because Present takes a 2D
	// position.
	const Vector3 anchor = card.tooltipPosition->transform().worldPosition();
	Present({anchor.x, anchor.y}, card.equipmentHandler(), balance, sellPrice);
}

void EquipmentDetailsTooltip::ShowItem(const EquipmentBalanceManager& balance, std::int64_t sellPrice) {
	const ICharacterEquipmentInstance& item = *equipment_->equipmentInstance();
	equipmentCard->Setup(equipment_);
	equipmentCard->HideNewBadge();
	Localizer::ApplyLocalization(title, ToLocalizationKey(item.equipmentType()));
	rarityLabel->Show(item.rarity());
	Localizer::ApplyLocalization(equipmentMainEffectNameLabel, ToLocalizationKey(item.mainEffect()));
	equipmentMainEffectValueLabel->SetText(Format("+{0}", balance.GetMainStatValue(item)));
	EquipmentTexts::ShowSecondaryEffects(subEffects, item, balance);
	bonusEffectIcon->SetProvider(equipment_->setIconProvider());
	// An item without a set gets an empty text, which clears the bonus of the item shown before.
	bonusEffectLabel->SetText(equipment_->set() ? EquipmentTexts::SetBonus(*equipment_->set()) : "");
	sellPriceLabel->SetText(Format("+{0}", sellPrice));
}

void EquipmentDetailsTooltip::SyncEquipment(const EquipmentBalanceManager& balance, std::int64_t sellPrice) {
	// The item is passed by value, so equipment_ is copied before Present moves that copy back
	// into it. Going through Present also refreshes the level lock on the upgrade button.
	Present(presentedPosition(), equipment_, balance, sellPrice);
}

Ref<IClickable> EquipmentDetailsTooltip::GetUpgradeButton() const { return upgradeButton; }

Ref<IClickable> EquipmentDetailsTooltip::GetEquipButton() const { return equipButton; }

} // namespace critters
