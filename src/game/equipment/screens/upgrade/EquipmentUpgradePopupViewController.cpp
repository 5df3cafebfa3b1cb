/*
 * Runs the upgrade popup, from checking the player's coins to announcing the result. A press
 * starts a sequence that sends the request while the first clip plays, then shows the outcome and
 * fills the popup again. A success is remembered in a flag until it is announced, either after the
 * animation or when the popup is dismissed, whichever comes first.
 */
#include "game/equipment/screens/upgrade/EquipmentUpgradePopupViewController.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/equipment/EquipmentBalanceManager.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/equipment/EquipmentService.h"
#include "game/logging/AppLogger.h"
#include "game/requests/IBrokerReader.h"
#include "game/shell/audio/AudioViewController.h"
#include "game/store/screens/OORPopupHelper.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/widgets/InputBlock.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

// Takes a whole percentage and checks from the top down, so each limit belongs to the higher
// group: 96 is certain, 95 and 75 are high, 74 is medium and 24 is minimal.
const char* ChanceKey(std::int32_t percent) {
	if (percent > 95) return "certain_chance_label";
	if (percent >= 75) return "high_chance_label";
	if (percent >= 50) return "medium_chance_label";
	if (percent >= 25) return "low_chance_label";
	return "minimal_chance_label";
}

} // namespace

EquipmentUpgradePopupViewController::EquipmentUpgradePopupViewController(std::shared_ptr<EquipmentHandler> equipment,
	std::shared_ptr<NewCharacterHandler> equippedOn, bool smartPurchaseMode, ViewControllerContext& context)
	: AnimatedPopupViewController(context),
	  equipment(std::move(equipment)),
	  equippedOn(std::move(equippedOn)),
	  smartPurchaseMode(smartPurchaseMode) {}

Ref<IClickable> EquipmentUpgradePopupViewController::GetUpgradeButton() const { return view->upgradeButton; }

Ref<IClickable> EquipmentUpgradePopupViewController::GetCloseButton() const { return view->closeButton; }

Task<> EquipmentUpgradePopupViewController::OnLoadComplete(CancellationToken) {
	disposables.Add({
		view->closeButton->clicked().Bind(this, &EquipmentUpgradePopupViewController::Close),
		view->upgradeButton->clicked().Bind(this, &EquipmentUpgradePopupViewController::OnUpgradePressed),
	});
	SetupView();
	co_return;
}

// Worked out on each call, so the check on a press and the label after an attempt use the item's
// current rank.
std::int64_t EquipmentUpgradePopupViewController::price() const {
	return economy.EquipmentUpgradePrice(equipment->equipmentInstance()->rank());
}

void EquipmentUpgradePopupViewController::SetupView() {
	const std::int32_t chance = equipmentInfoManager.GetUpgradeSuccessChance(*equipment->equipmentInstance());
	const std::string word = Localizer::Localize(ChanceKey(chance));
	view->Setup(equipment, balanceManager, Localizer::Localize("upgrade_chance_label", word), price(),
		std::bind_front(&AudioViewController::PlayUIEffect, &audioViewController));
}

void EquipmentUpgradePopupViewController::OnUpgradePressed() {
	// Only this branch starts an attempt. The other two just open a popup about the missing coins.
	if (broker.Has(ItemType::SoftCurrency, price()))
		ItemUpgradeSequence(disposeToken()).Forget();
	else if (smartPurchaseMode)
		popupFactory.CreateSmartOORPopup(ItemType::SoftCurrency, price());
	else
		OORPopupHelper::Show(popupFactory, ItemType::SoftCurrency, PopupShowBehavior::HideAll);
}

Task<> EquipmentUpgradePopupViewController::ItemUpgradeSequence(CancellationToken cancellation) {
	// The block and the guard below live in the coroutine, so they last across the waits and are
	// released however it ends.
	const InputBlock block("item_upgrade");
	upgrading = true;
	const ScopeExit finish([this] { upgrading = false; });
	try {
		// Waits for both, so a quick reply does not cut the first clip short and a slow one delays
		// the result clip.
		co_await WhenAll({view->PlayUpgradeStartingSequence(cancellation), Attempt(cancellation)});
		// The flag is passed by value, so a dismissal that clears it during the clip does not
		// change the outcome shown.
		co_await view->PlayUpgradeSequence(hasUnannouncedUpgrade, cancellation);
		AnnounceUpgrade();
		SetupView();
	} catch (const std::exception& failure) {
		AppLogger::Exception(failure);
		// A success that was already stored is still announced by OnDismiss, even if the animation
		// failed afterwards.
		Dismiss();
	}
}

Task<> EquipmentUpgradePopupViewController::Attempt(CancellationToken cancellation) {
	hasUnannouncedUpgrade = co_await equipmentService.TryUpgradingItem(equipment, equippedOn, cancellation, false);
}

void EquipmentUpgradePopupViewController::AnnounceUpgrade() {
	// Clears the flag while reading it, so one success is announced once although both the
	// sequence and OnDismiss call this.
	if (!std::exchange(hasUnannouncedUpgrade, false)) return;
	equipment->TriggerUpdate();
	if (equippedOn) equippedOn->TriggerCharacterInstanceChanged();
}

} // namespace critters
