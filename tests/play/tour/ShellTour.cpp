#include "game/shell/LoadOverlayViewController.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/options/OptionsSelectionSetup.h"
#include "kit/SaveBuilder.h"
#include "play/tour/Tour.h"
#include "velmora/platform/localization/Localizer.h"

namespace {

void AskToSell(TestPlayer& player) {
	player.Get<PopupFactory>().CreateOptionsPopup(
		{.title = Localizer::Localize("confirm_action_label"),
			.text = Localizer::Localize("sell_equipment_text"),
			.attachment = &player.Show("EquipmentCardFace"),
			.optionButtons = {{.title = Localizer::Localize("cancel_label"), .buttonStyle = UIButtonStyle::Neutral},
				{.title = Localizer::Localize("sell_label"),
					.buttonStyle = UIButtonStyle::Action,
					.amountIcon = UIButtonIcon::Coin,
					.amountColor = ToTextColor(ItemType::SoftCurrency),
					.withAmount = true,
					.amount = 350}},
			.actionRemembranceKey = "tour",
			.currenciesToDisplay = PopupCurrencies::DungeonCurrencies},
		PopupShowBehavior::HideAll);
}

void ShowLoadOverlay(TestPlayer& player) {
	player.Get<LoadOverlayViewController>().AddOperation(TimeSpan::FromSeconds(2));
}

void FillTheWalletUnevenly(SaveBuilder& save) {
	save.SetAmount(ItemType::SoftCurrency, 999'000'000'000);
	save.SetAmount(ItemType::HardCurrency, 0);
}

void WaitForItsEnd(TestPlayer&) {}

const TourStops shell{
	{.name = "Shell", .shows = "MenuTabView", .isMain = true},
	{.name = "ShellAtTheLimits", .shows = "OverlayWalletView", .prepare = FillTheWalletUnevenly},
	{.name = "Options", .shows = "OptionsPopupView", .open = AskToSell, .isMain = true},
	{.name = "LoadOverlay", .shows = "LoadOverlayView", .open = ShowLoadOverlay, .close = WaitForItsEnd},
};

} // namespace
