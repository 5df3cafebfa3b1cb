/*
 * Keeps the look of a tab button in step with its state: locked, selected, notifying or showing
 * the close symbol. The setters store or apply their part of the state, and those that affect the
 * badge end in RefreshNotification, which alone decides whether the badge and the shine are on.
 */
#include "game/ui/tabs/TabButton.h"

#include "velmora/base/text/Text.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void TabButton::List(Members& m) {
	UiButton::List(m);
	m.Optional("tabIcon", tabIcon).Optional("label", label).Optional("pipLayout", pipLayout);
	m.Optional("selectedLayout", selectedLayout).Optional("disabledLayout", disabledLayout);
	m.Optional("closeLayout", closeLayout).Optional("canvasGroup", canvasGroup)("disabledOpacity", disabledOpacity);
	m.Optional("shinyMotionController", shinyMotionController);
}

void TabButton::OnCreated() {
	UiButton::OnCreated();
	// The parent view is created first, and may already have disabled this button.
	SetLocked(disabled_);
	// A tutorial's copy of an open tab must keep showing the close symbol.
	SetCloseLayout(closeLayout && closeLayout->isActiveLocally());
}

void TabButton::SetData(std::shared_ptr<IAsyncSpriteProvider> spriteProvider, const std::string& tabKey) {
	if (tabIcon) {
		tabIcon->object().SetActive(spriteProvider != nullptr);
		tabIcon->SetProvider(std::move(spriteProvider));
	}
	// A blank key hides the label and skips localization, which leaves its former text in place.
	if (!label) return;
	label->object().SetActive(!IsBlank(tabKey));
	if (!IsBlank(tabKey)) Localizer::ApplyLocalization(label, tabKey);
}

void TabButton::SetSelected(bool isSelected) {
	if (selectedLayout) selectedLayout->SetActive(isSelected);
}

void TabButton::Enable() {
	SetLocked(false);
	RefreshNotification();
}

void TabButton::Disable() {
	SetLocked(true);
	// Clears the flag itself, so Enable doesn't bring the badge back; the owner has to report
	// notifications again.
	HasNotifications(false);
}

void TabButton::SetLocked(bool locked) {
	disabled_ = locked;
	// Fading depends on this layout too: without it, only the flag changes.
	if (!disabledLayout) return;
	disabledLayout->SetActive(locked);
	if (canvasGroup) canvasGroup->SetAlpha(locked ? disabledOpacity : 1);
}

void TabButton::HasNotifications(bool hasNotifications) {
	hasNotification = hasNotifications;
	RefreshNotification();
}

void TabButton::SetCloseLayout(bool shown) {
	if (tabIcon) tabIcon->SetEnabled(!shown);
	if (closeLayout) closeLayout->SetActive(shown);
	// Must come after closeLayout has been switched, because RefreshNotification reads its active
	// state.
	RefreshNotification();
}

void TabButton::RefreshNotification() {
	// The close symbol suppresses the badge but keeps the flag, so the badge returns when the
	// symbol is hidden.
	const bool calls = hasNotification && !(closeLayout && closeLayout->isActiveLocally());
	if (pipLayout) pipLayout->SetActive(calls);
	if (shinyMotionController) calls ? shinyMotionController->StartShiny() : shinyMotionController->StopShiny();
}

} // namespace critters
