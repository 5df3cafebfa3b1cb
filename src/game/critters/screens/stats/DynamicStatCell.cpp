/*
 * Shows one number and flashes its background when a new value differs noticeably from the last.
 * Setup fixes the stat's name and number format and puts in the first value without a flash. Later
 * values go through UpdateValue, which compares, stores and redraws.
 */
#include "game/critters/screens/stats/DynamicStatCell.h"

#include "velmora/base/text/Format.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

#include <cmath>
#include <utility>

namespace critters {

namespace {

// Compared with the size of the step: 12.3 to 12.305 stays still, 12.3 to 12.4 flashes.
constexpr float MinNoticeableChange = 0.01f;
constexpr double FlashSeconds = 0.35;

} // namespace

void DynamicStatCell::List(Members& m) {
	m("statName", statName)("statValue", statValue)("statBgPop", statBgPop)("upColor", upColor)("downColor", downColor);
}

void DynamicStatCell::Setup(CharacterStat stat, float value) {
	isPercentage = IsPercentage(stat);
	Localizer::ApplyLocalization(statName, ToLocalizationShortNameKey(stat));
	UpdateValue(value, true);
}

void DynamicStatCell::UpdateValue(float value, bool skipAnimation) {
	// The exchange stores the new value and yields the old one in one step. Small steps are stored
	// too, so a slow drift does not add up to a flash.
	const float change = value - std::exchange(savedValue, value);
	UpdateText(value, isPercentage);
	if (!skipAnimation && std::abs(change) > MinNoticeableChange) AnimateValueChange(change > 0);
}

void DynamicStatCell::UpdateText(float value, bool usePercentage) {
	statValue->SetText(Format(Culture::Player, "{0:N1}{1}", value, usePercentage ? "%" : ""));
}

void DynamicStatCell::AnimateValueChange(bool increased) {
	// A running flash is finished before the next begins, so that two tweens never drive the same
	// tint and the new one does not start from a half-blended colour.
	flash.CompleteAndKill();
	flash = ColorTo(*statBgPop, increased ? upColor : downColor, FlashSeconds)
				.SetEasing(Easing::OutCubic)
				.SetLoops(2, true);
}

} // namespace critters
