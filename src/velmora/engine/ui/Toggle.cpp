/*
 * A click goes through SetOn, which ignores an equal value and tells the listeners after the marks
 * have changed.
 */
#include "velmora/engine/ui/Toggle.h"

namespace velmora {

void Toggle::SetOn(bool value) {
	if (on == value) return;
	SetOnSilently(value);
	changed_.Set(value);
}

void Toggle::SetOnSilently(bool value) {
	on = value;
	if (mark) mark->SetActive(value);
	if (offMark) offMark->SetActive(!value);
}

void Toggle::OnPointerClick(const Pointer&) {
	if (isUsable()) SetOn(!on);
}

// Brings the marks in line with the initial value, without telling anybody.
void Toggle::OnCreated() { SetOnSilently(on); }

void Toggle::List(Members& m) {
	Control::List(m);
	m("on", on).Optional("mark", mark).Optional("offMark", offMark);
}

} // namespace velmora
