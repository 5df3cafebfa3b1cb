/*
 * Shows experience as a label and a partly filled image, either at once or as a short animation.
 * Setup stores the maximum and the max-level flag, which UpdateXpInformation reuses, so Setup has
 * to come first. The image's fill amount is what counts: OnLateUpdate copies it to the slider, so
 * the slider follows the animation without one of its own.
 */
#include "game/ui/cells/XpView.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/wallet/AmountText.h"
#include "velmora/engine/math/Share.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {
constexpr double FillSeconds = 0.5;
}

void XpView::Setup(const NewCharacterHandler& character) {
	maxXpValue = character.maxXp().value();
	isMaxLevel = character.level() == character.maxLevel();
	SetXpValue(character.currentXp().value(), maxXpValue, isMaxLevel);
}

void XpView::SetXpValue(std::int64_t value, std::int64_t maximum, bool isAtMaxLevel, bool animate) {
	xpSliderImage->SetTint(isAtMaxLevel ? maxLevelColor : normalColor);
	if (isAtMaxLevel)
		Localizer::ApplyLocalization(xpValueLabel, "xp_max_label");
	else
		xpValueLabel->SetText(ToGroupedString(value) + "/" + ToGroupedString(maximum));
	if (animate && !isAtMaxLevel) return AnimateXpValue(value, maximum);
	// Otherwise a running animation would overwrite this value.
	Tweens::Kill(xpSliderImage);
	xpSliderImage->SetFillAmount(isAtMaxLevel ? 1 : Share(value, maximum));
}

void XpView::AnimateXpValue(std::int64_t value, std::int64_t maximum) {
	// Jumps to the end of a running animation, so the new one starts from the previous target. An
	// update to 50 of 100 during a fill to 20 of 100 runs from 0.2 to 0.5.
	Tweens::Complete(xpSliderImage);
	FillTo(*xpSliderImage, Share(value, maximum), FillSeconds).SetEasing(Easing::InSine);
}

void XpView::SetEvolutionAvailable(bool available) {
	if (evolutionAvailableIcon) evolutionAvailableIcon->SetActive(available);
}

void XpView::OnLateUpdate() {
	if (slider) slider->SetValue(xpSliderImage->fillAmount());
}

void XpView::List(Members& m) {
	m("xpValueLabel", xpValueLabel).Required()("xpSliderImage", xpSliderImage).Required()("slider", slider);
	m("maxLevelColor", maxLevelColor)("normalColor", normalColor)("evolutionAvailableIcon", evolutionAvailableIcon);
}

} // namespace critters
