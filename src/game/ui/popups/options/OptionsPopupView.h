#pragma once

#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/popups/options/OptionsSelectionSetup.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/ui/Toggle.h"

namespace critters {

// The dialog with a question and a button for each answer. It accepts a single press: after that no button reacts.
class OptionsPopupView : public BaseAnimatedPopupView {
public:
	Ref<Label> title;
	Ref<Label> text;
	Ref<UiButton> closeButton;
	Ref<UiButton> optionButtonTemplate;
	Ref<Object> rememberRow;
	Ref<Toggle> rememberToggle;
	Ref<Object> buttonsContainer;
	Ref<Object> topSlot;
	Ref<Object> bottomSlot;
	Ref<Object> optionsContainer;

	IEventBinder<>& onClosePressed() { return closePressed; }
	// Raised with the index of the chosen answer, if the player wants it to be remembered.
	IEventBinder<std::size_t>& rememberOption() { return remember; }

	void Setup(const OptionsSelectionSetup& setup);
	// Without a value, the label keeps the template's text.
	void SetTitle(const std::optional<LocalizedString>& localized);
	void SetText(const std::optional<LocalizedString>& localized);
	// Puts an object of the caller above or below the text. Throws ArgumentException for an unknown slot.
	void SetAttachment(const Ref<Object>& attachment, AttachmentSlot slot);
	void HideOptions() { optionsContainer->SetActive(false); }
	void AddButton(const OptionButton& option, std::size_t index);

	void List(Members& m) override;

private:
	void ButtonCallback(const OptionButton& option, std::size_t index);
	void OnCloseButton();

	BindableEvent<> closePressed;
	BindableEvent<std::size_t> remember{true};
	bool isWaitingForAnswer = true;
};

} // namespace critters
