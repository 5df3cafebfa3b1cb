/*
 * Opens a text prompt from a template and mirrors its input into text and status for polling. Open
 * binds the input's events to the keyboard object; ending or closing sets the final status and
 * destroys the view.
 */
#include "velmora/engine/ui/ScreenKeyboard.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/scene/Templates.h"

namespace velmora {

std::shared_ptr<ScreenKeyboard> ScreenKeyboard::Open(std::string_view placeholder, std::string text) {
	auto keyboard = Make<ScreenKeyboard>();
	const bool opened = Log::Guard("Opening the keyboard", [&] {
		Object& object = Templates::Get("ScreenKeyboard")->Instantiate();
		keyboard->view = &object;
		auto& view = *object.Find<ScreenKeyboardView>();
		view.placeholder->SetText(placeholder);
		// Bound before SetText, so that a change it reports already reaches text_.
		view.input->changed().Bind(
			keyboard.get(), [self = keyboard.get()](const std::string& typed) { self->text_ = typed; });
		view.input->ended().Bind(keyboard.get(), &ScreenKeyboard::End);
		view.input->SetText(std::move(text));
		view.input->Focus();
	});
	return opened ? keyboard : nullptr;
}

void ScreenKeyboard::Close() { End(TextInput::End::Canceled); }

void ScreenKeyboard::End(TextInput::End end) {
	// The first end counts: a later one neither changes the status nor destroys the view again.
	if (!isVisible()) return;
	status_ = end == TextInput::End::Done ? KeyboardStatus::Done
		: end == TextInput::End::Canceled ? KeyboardStatus::Canceled
										  : KeyboardStatus::LostFocus;
	if (view) view->Destroy();
}

} // namespace velmora
