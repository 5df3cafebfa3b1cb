/*
 * Shows the value of one stat as text on a tinted background and skips updates that change
 * nothing. savedValue ties the methods together: UpdateValue compares against it, UpdateColor
 * judges the stat by it, and ShowStatus clears it on hiding.
 */
#include "game/battle/feedback/HealthBarIcon.h"

#include "velmora/base/text/Format.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/text/Label.h"

namespace critters {

void HealthBarIcon::List(Members& m) {
	m("iconNameText", iconNameText)("iconImage", iconImage)("iconBackground", iconBackground);
	m("buffColor", buffColor)("debuffColor", debuffColor);
}

void HealthBarIcon::Setup(CharacterStat newStat, Sprite icon) {
	stat = newStat;
	iconImage->SetSprite(std::move(icon));
	UpdateColor();
}

void HealthBarIcon::UpdateValue(float value) {
	if (value == savedValue) return;
	// Durations change with every step, but the text is only updated when the whole number changes.
	const bool textChanges = savedValue == 0 || std::round(value) != std::round(savedValue);
	// Stored after textChanges, which needs the old value, and before UpdateColor, which needs the
	// new one. Going from 3.4 to 2.6 leaves the text alone, since both round to 3.
	savedValue = value;
	object().SetActive(value != 0);
	if (textChanges) iconNameText->SetText(Format("{0:0}{1}", value, IsPercentage(stat) ? "%" : ""));
	UpdateColor();
}

void HealthBarIcon::UpdateColor() { iconBackground->SetTint(IsBuff(stat, savedValue) ? buffColor : debuffColor); }

bool HealthBarIcon::IsHidden() const { return !object().isActiveLocally(); }

void HealthBarIcon::ShowStatus(bool show) {
	if (!show) savedValue = 0;
	object().SetActive(show);
}

} // namespace critters
