/*
 * Edits a UTF-8 string at a caret that is a byte offset and stands between whole characters.
 * Strokes arrive in Take, which moves the caret, ends the input or goes through Edit; Show then
 * refreshes the label, and OnLateUpdate places the caret mark and slides the text. At most one
 * input has the focus, held in a variable that all inputs share.
 */
#include "velmora/engine/ui/TextInput.h"

#include "velmora/engine/Time.h"

namespace velmora {

namespace {

constexpr double BlinkSeconds = 0.5;

Ref<TextInput> focused;

// In UTF-8, the bytes after the first of a character have the form 10xxxxxx. An é has two bytes,
// so Before and After step over both.
bool isInsideLetter(char byte) { return (byte & 0xC0) == 0x80; }

std::size_t Before(const std::string& text, std::size_t offset) {
	if (offset > 0) --offset;
	while (offset > 0 && isInsideLetter(text[offset])) --offset;
	return offset;
}

std::size_t After(const std::string& text, std::size_t offset) {
	if (offset < text.size()) ++offset;
	while (offset < text.size() && isInsideLetter(text[offset])) ++offset;
	return offset;
}

}  // namespace

void TextInput::List(Members& m) {
	Control::List(m);
	m("text", text_)("label", label).Optional("placeholder", placeholder).Optional("caret", caretMark);
}

void TextInput::OnCreated() {
	caret = text_.size();
	label->SetHasTags(false);
	Show();
}

void TextInput::OnDisabled() { Leave(End::LostFocus); }

TextInput* TextInput::Focused() { return focused.get(); }

void TextInput::Focus() {
	if (focused.get() == this) return;
	// The old input leaves first, because its Leave switches typing off, which is switched on
	// again below.
	if (focused) focused->Leave(End::LostFocus);
	focused = this;
	hasFocus = true;
	caret = text_.size();
	Input::Current().SetTyping(true);
	Show();
}

void TextInput::Leave(End end) {
	// The exchange makes a second call do nothing, so the end is told once per focus.
	if (!std::exchange(hasFocus, false)) return;
	// A destroyed input is no longer the focused one, and another may have taken over since.
	if (focused.get() == this) focused = nullptr;
	if (!focused) Input::Current().SetTyping(false);
	if (!exists()) return;
	Show();
	// Told last, when the focus is already released, so a listener may focus another input.
	ended_.Set(end);
}

void TextInput::OnPointerClick(const Pointer&) {
	if (isUsable()) Focus();
}

void TextInput::SetText(std::string text) { Edit(0, text_.size(), text); }

void TextInput::Edit(std::size_t from, std::size_t to, std::string_view with) {
	text_.replace(from, to - from, with);
	caret = from + with.size();
	// The caret and the label are up to date before the listeners hear of the change.
	Show();
	changed_.Set(text_);
}

void TextInput::Take(const Input::Stroke& stroke) {
	if (!stroke.key) return Edit(caret, caret, stroke.text);
	switch (*stroke.key) {
	case Key::Enter: return Leave(End::Done);
	case Key::Escape: return Leave(End::Canceled);
	case Key::Backspace: return Edit(Before(text_, caret), caret, {});
	case Key::Delete: return Edit(caret, After(text_, caret), {});
	case Key::Left: caret = Before(text_, caret); break;
	case Key::Right: caret = After(text_, caret); break;
	case Key::Home: caret = 0; break;
	case Key::End: caret = text_.size(); break;
	case Key::S:
	case Key::F1: return;
	}
	Show();
}

void TextInput::Show() {
	blinkTime = 0;
	if (placeholder) placeholder->SetActive(text_.empty());
	if (label) label->SetText(text_);
}

void TextInput::OnLateUpdate() {
	Rectangle* line = label ? label->object().transform().rectangle() : nullptr;
	if (!line || !caretMark) return;
	blinkTime += Clock().unscaledFrameTime;
	caretMark->object().SetActive(hasFocus && std::fmod(blinkTime, 2 * BlinkSeconds) < BlinkSeconds);

	// The label counts characters, the caret bytes.
	const auto characters = std::count_if(text_.begin(), text_.begin() + static_cast<std::ptrdiff_t>(caret),
		[](char byte) { return !isInsideLetter(byte); });
	const float offset = hasFocus ? label->CaretOffset(static_cast<int>(characters)) : 0;
	caretMark->SetAnchoredPosition({offset, 0});
	const float overflow = std::max(0.0f, label->CaretOffset(Label::AllCharacters) - line->width());
	// The text slides only as far as the caret needs: with a width of 200, the caret at 260 and a
	// text of 300, a slide of 0 becomes 60. Without focus the offset is 0, which brings the text
	// back to its start.
	const float slid = std::clamp(-line->anchoredPosition().x, offset - line->width(), offset);
	line->SetAnchoredPosition({-std::clamp(slid, 0.0f, overflow), line->anchoredPosition().y});
}

} // namespace velmora
