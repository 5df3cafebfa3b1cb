/*
 * Builds the options dialog from a setup and turns presses into events. The controller binds
 * closePressed and remember before it calls Setup, which fills the labels, places the attachment
 * and adds a button for each answer. Each press goes through ButtonCallback or OnCloseButton,
 * which share isWaitingForAnswer so that nothing is accepted after the first accepted answer.
 */
#include "game/ui/popups/options/OptionsPopupView.h"

#include "game/ui/widgets/Copies.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

void ShowText(Label& label, const std::optional<LocalizedString>& localized) {
	if (!localized) return;
	label.object().SetActive(true);
	Localizer::ApplyLocalization(label, *localized);
}

} // namespace

void OptionsPopupView::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	m("title", title)("text", text)("closeButton", closeButton)("optionButtonTemplate", optionButtonTemplate);
	m("rememberToggle", rememberToggle)("buttonsContainer", buttonsContainer)("optionsContainer", optionsContainer);
	m("rememberRow", rememberRow)("topSlot", topSlot)("bottomSlot", bottomSlot);
}

void OptionsPopupView::Setup(const OptionsSelectionSetup& setup) {
	rememberToggle->SetOnSilently(false);
	// Without a key an answer could not be stored, so the choice is not offered.
	rememberRow->SetActive(!IsBlank(setup.actionRemembranceKey));
	SetTitle(setup.title);
	SetText(setup.text);
	SetAttachment(setup.attachment, setup.slot);
	closeButton->clicked().Bind(this, &OptionsPopupView::OnCloseButton);
	if (setup.optionButtons.empty()) HideOptions();
	for (std::size_t index = 0; index < setup.optionButtons.size(); ++index)
		AddButton(setup.optionButtons[index], index);
}

void OptionsPopupView::SetTitle(const std::optional<LocalizedString>& localized) { ShowText(*title, localized); }

void OptionsPopupView::SetText(const std::optional<LocalizedString>& localized) { ShowText(*text, localized); }

void OptionsPopupView::SetAttachment(const Ref<Object>& attachment, AttachmentSlot slot) {
	if (slot < AttachmentSlot::Undefined || slot > AttachmentSlot::Bottom)
		throw ArgumentException("slot: " + NameOf(slot) + " is out of range");
	// Undefined passes the check above and lands in the top slot. Without an attachment both slots
	// are hidden.
	const bool isBelow = slot == AttachmentSlot::Bottom;
	topSlot->SetActive(attachment && !isBelow);
	bottomSlot->SetActive(attachment && isBelow);
	if (!attachment) return;
	attachment->SetParent(isBelow ? bottomSlot.get() : topSlot.get(), false);
	attachment->transform().SetScale(1);
}

void OptionsPopupView::AddButton(const OptionButton& option, std::size_t index) {
	UiButton& button = AddCopy(*optionButtonTemplate, *buttonsContainer);
	button.object().SetName("Option" + std::to_string(index));
	button.SetButtonStyle(option.buttonStyle);
	if (option.withAmount)
		button.SetTextWithAmount(option.title, option.amount, option.amountIcon, option.amountColor);
	else
		button.SetText(option.title);
	// The handler keeps its own copy of the option, so it does not depend on the setup that was
	// passed in.
	button.clicked().Bind(this, [this, option, index] { ButtonCallback(option, index); });
}

void OptionsPopupView::ButtonCallback(const OptionButton& option, std::size_t index) {
	if (!isWaitingForAnswer) return;
	// A failed validation leaves isWaitingForAnswer set. If the player cannot pay, say, and
	// closePopupOnValidationFail is false, the dialog stays open and the same or another button
	// can be pressed.
	if (option.validation && !option.validation()) {
		if (option.onValidationFail) option.onValidationFail();
		if (option.closePopupOnValidationFail) closePressed.Trigger();
		return;
	}
	if (option.onValidationSuccess) option.onValidationSuccess();
	// Cleared before onAccept, so that a press arriving while the action runs is ignored.
	isWaitingForAnswer = false;
	if (option.onAccept) option.onAccept();
	// Raised only after the answer was accepted, so a failed validation is never remembered. The
	// index is the position in optionButtons, which the controller later uses to find the answer
	// again.
	if (option.canRememeber && rememberToggle && rememberToggle->isOn()) remember.Set(index);
	if (option.closePopupOnAccept) closePressed.Trigger();
}

void OptionsPopupView::OnCloseButton() {
	// Closes without running any answer. Once an answer has been accepted this does nothing, even
	// if closePopupOnAccept left the dialog open.
	if (std::exchange(isWaitingForAnswer, false)) closePressed.Trigger();
}

} // namespace critters
