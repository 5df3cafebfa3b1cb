#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Control.h"
#include "velmora/engine/ui/Input.h"
#include "velmora/engine/ui/Rectangle.h"

namespace velmora {

// A single-line text field. A click gives it the focus, a press elsewhere takes it away. A text too long for its label
// scrolls, so that the caret stays in view; a mask around the label clips the rest.
class TextInput : public Control {
public:
	enum class End { Done, Canceled, LostFocus };

	const std::string& text() const { return text_; }
	void SetText(std::string text);
	IEventBinder<std::string>& changed() { return changed_; }
	// Enter, Escape, or a press elsewhere.
	IEventBinder<End>& ended() { return ended_; }

	// The one that is typed into, or null.
	static TextInput* Focused();
	void Focus();
	void Leave(End end);
	void Take(const Input::Stroke& stroke);

	void OnPointerClick(const Pointer& pointer) override;
	void OnCreated() override;
	void OnDisabled() override;
	void OnLateUpdate() override;
	void List(Members& m) override;

private:
	void Edit(std::size_t from, std::size_t to, std::string_view with);
	void Show();

	std::string text_;
	std::size_t caret = 0;
	bool hasFocus = false;
	double blinkTime = 0; // seconds since the caret moved
	Ref<Label> label;
	Ref<Rectangle> caretMark; // below the label, anchored at its left edge
	Ref<Object> placeholder;  // shown while there is no text
	BindableEvent<std::string> changed_;
	BindableEvent<End> ended_{true};
};

} // namespace velmora
