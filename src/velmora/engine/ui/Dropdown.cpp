/*
 * Shows a list of options copied from a template item and keeps the chosen position. Opening puts
 * a veil over the outermost canvas and the list above it; a click on the veil closes the list, a
 * change of an item's toggle closes it and chooses. Close undoes what Open built and may be called
 * at any time, also when nothing is open.
 */
#include "velmora/engine/ui/Dropdown.h"

#include "velmora/engine/picture/Canvas.h"
#include "velmora/engine/ui/Button.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/engine/ui/Touchable.h"

#include <algorithm>

namespace velmora {

namespace {

constexpr int ListOrder = 30000; // at least: a dropdown may lie on a higher canvas

void DrawAbove(Object& object, int order) {
	Canvas* canvas = object.Find<Canvas>();
	if (!canvas) canvas = &object.Add<Canvas>();
	canvas->SetHasOwnOrder(true);
	canvas->SetOrder(order);
}

}  // namespace

void Dropdown::List(Members& m) {
	Control::List(m);
	m("options", options_)("value", value_)("caption", caption)("list", list)("item", item);
	// A copy made while the list is open has its items too, and removes them before it opens its own.
	m.Optional("items", items_);
}

void Dropdown::OnCreated() {
	// Remembered before KeepListOnScreen can move the list.
	listPosition = list->transform().rectangle()->anchoredPosition();
	list->SetActive(false);
	item->object().SetActive(false);
	ChooseSilently(value_);
}

void Dropdown::SetOptions(std::vector<std::string> options) {
	Close();
	options_ = std::move(options);
	ChooseSilently(value_);
}

void Dropdown::Choose(int position) {
	const int before = value_;
	ChooseSilently(position);
	// Compares the limited position, so choosing 5 of three options while the last is chosen
	// reports nothing.
	if (value_ != before) changed_.Set(value_);
}

void Dropdown::ChooseSilently(int position) {
	// Without options the position is 0, as the upper limit would otherwise be -1.
	value_ = std::clamp(position, 0, std::max(static_cast<int>(options_.size()) - 1, 0));
	if (caption) caption->SetText(options_.empty() ? std::string_view() : options_[value_]);
}

void Dropdown::OnPointerClick(const Pointer&) {
	if (!isUsable()) return;
	if (isOpen()) return Close();
	Open();
	pressed_.Trigger();
}

void Dropdown::Open() {
	if (isOpen() || !isActive()) return;
	Close();
	Object* top = &object();
	int order = ListOrder;
	for (Object* above = top; above; above = above->parent()) {
		const Canvas* canvas = above->Find<Canvas>();
		if (!canvas) continue;
		top = above;
		// Two above the highest canvas leaves room for the veil between: a canvas at 30005 puts
		// the veil at 30006 and the list at 30007.
		order = std::max(order, canvas->order() + 2);
	}
	Object& behind = Object::Make("Veil", top);
	behind.Add<Rectangle>().Stretch();
	DrawAbove(behind, order - 1);
	behind.Add<Touchable>();
	behind.Add<Button>().clicked().Bind(this, &Dropdown::Close);
	veil = &behind;

	list->SetActive(true);
	DrawAbove(*list, order);
	for (int i = 0; i < static_cast<int>(options_.size()); ++i) AddItem(i);
	KeepListOnScreen();
}

void Dropdown::KeepListOnScreen() {
	Rectangle& rectangle = *list->transform().rectangle();
	// Starts from the original place, so shifts from earlier openings do not add up. The layout
	// must settle before the screen area is read: a bottom of -30 then lifts the list by 30.
	rectangle.SetAnchoredPosition(listPosition);
	rectangle.SettleNow();
	const float missing = -rectangle.screenArea().bottom;
	if (missing > 0) rectangle.SetAnchoredPosition(listPosition + Vector2{0, missing});
}

void Dropdown::AddItem(int position) {
	Object& copy = item->object().Copy();
	copy.SetActive(true);
	Toggle& toggle = *copy.Find<Toggle>();
	if (auto* label = copy.FindInChildren<Label>()) label->SetText(options_[position]);
	// Set before the listener is bound, and silently, so that marking the current option chooses
	// nothing.
	toggle.SetOnSilently(position == value_);
	toggle.changed().Bind(this, [this, position] {
		// Closes first, so whoever hears of the change finds the list closed.
		Close();
		Choose(position);
	});
	items_.push_back(&toggle);
}

void Dropdown::Close() {
	if (veil) veil->Destroy();
	veil = nullptr;
	// The member is emptied before the items are destroyed, so a nested call finds none left.
	for (const auto& each : std::exchange(items_, {})) {
		if (each) each->object().Destroy();
	}
	if (list) list->SetActive(false);
}

void Dropdown::OnDisabled() { Close(); }

} // namespace velmora
