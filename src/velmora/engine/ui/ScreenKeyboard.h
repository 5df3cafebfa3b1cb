#pragma once

#include "velmora/engine/ui/TextInput.h"

namespace velmora {

ENUM(KeyboardStatus, Visible, Done, Canceled, LostFocus);

// A modal prompt for one line of text, in place of a phone's on-screen keyboard. Whoever opens it polls it once per
// frame until it is no longer visible. Its view is the template ScreenKeyboard.
class ScreenKeyboard : public Owned {
public:
	// Null when it cannot be opened.
	static std::shared_ptr<ScreenKeyboard> Open(std::string_view placeholder, std::string text = {});

	const std::string& text() const { return text_; }
	KeyboardStatus status() const { return status_; }
	bool isVisible() const { return status_ == KeyboardStatus::Visible; }
	// Takes it away, as if the player had cancelled.
	void Close();

private:
	void End(TextInput::End end);

	std::string text_;
	KeyboardStatus status_ = KeyboardStatus::Visible;
	Ref<Object> view;
};

// The parts of its template.
class ScreenKeyboardView : public Component {
public:
	Ref<TextInput> input;
	Ref<Label> placeholder;

	void List(Members& m) override { m("input", input)("placeholder", placeholder); }
};

} // namespace velmora
