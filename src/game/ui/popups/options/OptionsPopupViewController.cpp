#include "game/ui/popups/options/OptionsPopupViewController.h"

#include "velmora/base/text/Text.h"

namespace critters {

namespace {

// "Don't ask again" applies until the app is closed, also across restarts of the game. It is never saved.
std::map<std::string, std::size_t> rememberedOptions;

} // namespace

Task<> OptionsPopupViewController::OnLoadComplete(CancellationToken) {
	disposables.Add(view->onClosePressed().Bind(this, &OptionsPopupViewController::Close));
	disposables.Add(view->rememberOption().Bind(this, &OptionsPopupViewController::Remember));
	view->Setup(setup);
	co_return;
}

void OptionsPopupViewController::OnDismiss() {
	if (setup.closeCallback) setup.closeCallback();
}

void OptionsPopupViewController::OnDispose() {
	// With a view, the attachment is destroyed together with it.
	if (!loaded() && setup.attachment) setup.attachment->Destroy();
}

void OptionsPopupViewController::Remember(std::size_t optionIndex) {
	if (!IsBlank(setup.actionRemembranceKey)) rememberedOptions[setup.actionRemembranceKey] = optionIndex;
}

bool OptionsPopupViewController::ExecutedFromMemory() {
	const auto remembered = rememberedOptions.find(setup.actionRemembranceKey);
	if (remembered == rememberedOptions.end() || remembered->second >= setup.optionButtons.size()) return false;
	const OptionButton& option = setup.optionButtons[remembered->second];
	if (option.validation && !option.validation()) return false;
	if (option.onAccept) option.onAccept();
	return true;
}

void OptionsPopupViewController::ForgetRememberedOptions() { rememberedOptions.clear(); }

} // namespace critters
