#pragma once

#include "engine/ui/Toggle.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/popups/options/OptionsSelectionSetup.h"
#include "game/ui/widgets/UiButton.h"

// A question with a row of answers. It takes one answer only: after that, or after the close button, nothing reacts.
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
	// With the index of the answer.
	IEventBinder<std::size_t>& rememberOption() { return remember; }

	void Setup(const OptionsSelectionSetup& setup);
	// Without a text, the label stays as the template has it.
	void SetTitle(const std::optional<Velmora::LocalizedString>& localized);
	void SetText(const std::optional<Velmora::LocalizedString>& localized);
	// Throws ArgumentException for an unknown slot.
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
