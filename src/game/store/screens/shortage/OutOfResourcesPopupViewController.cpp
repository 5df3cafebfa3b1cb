/*
 * Fills the shortage popup in one of two forms, chosen when the view has loaded. If the shop tab
 * is available, the player can cancel or go to the shop; otherwise there is a single button to
 * continue. Both forms take their title and text from ShortageNotice and add their own buttons.
 */
#include "game/store/screens/shortage/OutOfResourcesPopupViewController.h"

#include "game/features/IUIStateReader.h"
#include "game/rules/MenuTabType.h"
#include "game/store/screens/shortage/ShortageNotice.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

// An item without a section of its own gives Undefined, which the shop button passes on to
// OpenShop like any other section.
TargetSection SectionThatSells(ItemType itemType) {
	switch (itemType) {
	case ItemType::SoftCurrency: return TargetSection::Coins;
	case ItemType::HardCurrency: return TargetSection::Gems;
	case ItemType::TamingCharm: return TargetSection::Charms;
	default: return TargetSection::Undefined;
	}
}

} // namespace

OutOfResourcesPopupViewController::OutOfResourcesPopupViewController(ItemType itemType, ViewControllerContext& context)
	: AnimatedPopupViewController(context), uiStateCache(Inject()), itemType(itemType) {}

Task<> OutOfResourcesPopupViewController::OnLoadComplete(CancellationToken) {
	disposables.Add(view->onClosePressed().Bind(this, &OutOfResourcesPopupViewController::Close));
	// Read once, so a shop that becomes available while the popup is open does not change its
	// buttons.
	const bool hasStore = uiStateCache.GetAvailabilityBinder(MenuTabType::Shop).value();
	view->Setup(hasStore ? OptionsWithStore() : OptionsWithoutStore());
	co_return;
}

OptionsSelectionSetup OutOfResourcesPopupViewController::OptionsWithStore() {
	OptionsSelectionSetup setup = ShortageNotice(itemType, "out_of_currency_text");
	// The shop action uses this controller, so WhileAlive ties it to the controller's life.
	setup.optionButtons = {{.title = Localizer::Localize("cancel_label"), .buttonStyle = UIButtonStyle::Neutral},
		{.title = Localizer::Localize("shop_button_label"),
			.buttonStyle = UIButtonStyle::Action,
			.onAccept = WhileAlive(this, [this] { popupFactory.OpenShop(SectionThatSells(itemType)); })}};
	return setup;
}

OptionsSelectionSetup OutOfResourcesPopupViewController::OptionsWithoutStore() const {
	// No text key is given, so the notice falls back to its short default text.
	OptionsSelectionSetup setup = ShortageNotice(itemType);
	setup.optionButtons = {{.title = Localizer::Localize("continue_label"), .buttonStyle = UIButtonStyle::Neutral}};
	return setup;
}

} // namespace critters
