#include "game/training/screens/tabs/BaseUpgradeViewController.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/requests/IBrokerReader.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/IToastFactory.h"
#include "game/store/screens/OORPopupHelper.h"
#include "game/training/screens/tabs/BaseUpgradeView.h"
#include "game/ui/cells/AdvancedImageCellData.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/options/OptionsSelectionSetup.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/localization/Localizer.h"

#include <algorithm>

namespace critters {

namespace {

bool IsDressed(const NewCharacterHandler& critter) {
	return std::ranges::any_of(critter.equipment(), [](const auto& entry) { return entry.value != nullptr; });
}

} // namespace

void BaseUpgradeViewController::Present(Critter critter) {
	offerings.fill({});
	selectedCharacter = std::move(critter);
	bindings.Add(baseView->onUpgradePressed().Bind(this, &BaseUpgradeViewController::UpgradeOnceSure));
}

void BaseUpgradeViewController::UpgradeOnceSure() {
	std::vector<std::string> losses;
	for (const UpgradeOffering& offering : offerings) {
		if (const Critter& critter = offering.character(); critter && IsDressed(*critter))
			losses.push_back(Localizer::Localize("dressed_offering_warning", critter->name()));
	}
	if (losses.empty()) return Upgrade();
	context.popupFactory.CreateOptionsPopup(
		{.title = Localizer::Localize("confirm_action_label"),
			.text = LocalizedString(Join(losses, "\n")),
			.optionButtons = {{.title = Localizer::Localize("cancel_label"), .buttonStyle = UIButtonStyle::Neutral},
				{.title = Localizer::Localize("continue_label"),
					.buttonStyle = UIButtonStyle::Sell,
					.onAccept = WhileAlive(this, [this] { Upgrade(); })}}},
		PopupShowBehavior::None);
}

void BaseUpgradeViewController::FollowExperience(const std::function<void()>& update) {
	// Both, since a new level may leave the experience within the level unchanged.
	bindings.Add(
		{selectedCharacter->currentXp().Bind(this, update), selectedCharacter->currentLevel().Bind(this, update)});
	update();
}

bool BaseUpgradeViewController::CanSelectOffering(const UpgradeOffering& offering) {
	if (offering.isNull()) return false;
	if (offering.isConsumable()) return true;
	const NewCharacterHandler& critter = *offering.character();
	if (critter.locked()) return Refuse("locked_character_warning");
	if (context.rosterCache.CharacterIsInParty(critter.uniqueId())) return Refuse("character_in_party_warning");
	return true;
}

void BaseUpgradeViewController::Select(const UpgradeOffering& offering) {
	if (const std::size_t slot = SlotOf(offering); slot < offerings.size()) {
		offerings[slot] = {};
		return baseView->RemoveOffering(slot);
	}
	const std::size_t slot = firstEmptySlot();
	if (slot == offerings.size()) return;
	offerings[slot] = offering;
	if (const Critter& critter = offering.character()) {
		if (IsDressed(*critter))
			context.toastFactory.ShowToast("dressed_offering_warning", ToastLayer::Popup, {critter->name()});
		return baseView->SetCharacterOffering(slot, critter);
	}
	baseView->SetConsumableOffering(slot, ConsumableCellData(offering.consumable(), *context.icons));
}

bool BaseUpgradeViewController::Refuse(const std::string& toastKey, const std::vector<std::string>& tokens) const {
	context.toastFactory.ShowToast(toastKey, ToastLayer::Popup, tokens);
	return false;
}

bool BaseUpgradeViewController::CanAfford(std::int64_t cost) const {
	if (context.broker.Has(ItemType::SoftCurrency, cost)) return true;
	OORPopupHelper::Show(context.popupFactory, ItemType::SoftCurrency, PopupShowBehavior::HideAll);
	return false;
}

std::size_t BaseUpgradeViewController::SlotOf(const UpgradeOffering& offering) const {
	return static_cast<std::size_t>(
		std::ranges::find(offerings, offering.id(), &UpgradeOffering::id) - offerings.begin());
}

std::vector<UpgradeOffering> BaseUpgradeViewController::placedOfferings() const {
	std::vector<UpgradeOffering> placed(offerings.begin(), offerings.end());
	std::erase_if(placed, [](const UpgradeOffering& offering) { return offering.isNull(); });
	return placed;
}

} // namespace critters
