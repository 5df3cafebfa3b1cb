/*
 * Builds the confirmation popups for equipment and passes them to the popup factory. Each one is a
 * question with an attachment that shows the items, plus buttons that carry the caller's
 * functions. Paid removals run their function as the button's validation, so a refused payment can
 * lead to the coin shortage popup. Destroying and selling need no coins and run on accept instead.
 */
#include "game/equipment/screens/tab/EquipmentDialogs.h"

#include "game/data/Economy.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/screens/tab/EquipmentSwapAttachment.h"
#include "game/store/screens/OORPopupHelper.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/options/CoinOption.h"
#include "velmora/engine/scene/Template.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

// It has no onAccept, so choosing it runs none of the caller's functions.
OptionButton Cancel() { return {.title = Localizer::Localize("cancel_label"), .buttonStyle = UIButtonStyle::Neutral}; }

Object& MakeCard(const EquipmentDialogs::Equipment& item) {
	Object& attachment = Templates::Get("EquipmentCardAttachment")->Instantiate();
	attachment.Find<EquipmentCard>()->Setup(item);
	return attachment;
}

// The setup keeps only the attachment's address, so the object has to outlive this call. A
// template instance does, a local object would not.
OptionsSelectionSetup Question(
	const char* titleKey, const char* textKey, Object& attachment, std::vector<OptionButton> buttons) {
	return {.title = Localizer::Localize(titleKey),
		.text = Localizer::Localize(textKey),
		.attachment = &attachment,
		.optionButtons = std::move(buttons),
		.currenciesToDisplay = PopupCurrencies::SoftCurrencyOnly};
}

} // namespace

// The price follows the rank of the worn item, so a swap costs the same whatever the rank of its
// replacement.
OptionButton EquipmentDialogs::RemovalOption(
	const char* titleKey, const EquipmentHandler& worn, Payment payment) const {
	OptionButton option = CoinOption(
		Localizer::Localize(titleKey), economy.EquipmentRemovePrice(worn.equipmentInstance()->rank()));
	// The payment is the action itself, not just a check: true means the item has been removed or
	// swapped, false leads to onValidationFail.
	option.validation = std::move(payment);
	// Captures the factory rather than this, so the button does not depend on the lifetime of the
	// EquipmentDialogs object.
	option.onValidationFail = [&factory = popupFactory] {
		OORPopupHelper::Show(factory, ItemType::SoftCurrency, PopupShowBehavior::HideAll);
	};
	return option;
}

void EquipmentDialogs::AskToSwap(const Equipment& worn, const Equipment& replacement, Payment swap) const {
	Object& attachment = Templates::Get("EquipmentSwapAttachment")->Instantiate();
	attachment.Find<EquipmentSwapAttachment>()->Setup(worn, replacement);
	popupFactory.CreateOptionsPopup(Question("swap_equipment_title", "swap_equipment_text", attachment,
										{Cancel(), RemovalOption("swap_label", *worn, std::move(swap))}),
		PopupShowBehavior::None);
}

void EquipmentDialogs::AskToRemove(const Equipment& worn, Payment remove, Action destroy) const {
	const OptionButton destroyOption{.title = Localizer::Localize("destroy_label"),
		.buttonStyle = UIButtonStyle::Sell,
		.onAccept = std::move(destroy)};
	popupFactory.CreateOptionsPopup(Question("remove_equipment_title", "remove_equipment_text", MakeCard(worn),
										{destroyOption, RemovalOption("remove_label", *worn, std::move(remove))}),
		PopupShowBehavior::None);
}

void EquipmentDialogs::AskToSell(const Equipment& stored, Action sell) const {
	OptionButton sellOption = CoinOption(
		Localizer::Localize("sell_label"), economy.EquipmentSellPrice(stored->equipmentInstance()->rank()));
	sellOption.onAccept = std::move(sell);
	// Remembering needs both this flag and the key set below, which names the question whose
	// answer is kept.
	sellOption.canRememeber = true;
	auto question = Question("confirm_action_label", "sell_equipment_text", MakeCard(stored), {Cancel(), sellOption});
	question.actionRemembranceKey = "sell_equipment";
	popupFactory.CreateOptionsPopup(question, PopupShowBehavior::HideAll);
}

} // namespace critters
