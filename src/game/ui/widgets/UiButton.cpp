/*
 * Gives a button its colour, its rich-text price label, and its feedback to touches. The amount
 * setters compose their text through the helpers above the class's methods and hand it to
 * SetAmountLabel, which guards the formatting. A pointer press starts the bounce, while the click
 * or submit that may follow plays the sound. The running bounce is kept in pressMotion and must be
 * completed before anything reads or copies the scale.
 */
#include "game/ui/widgets/UiButton.h"

#include "velmora/base/text/Format.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

constexpr float PressedScale = 0.9f;
constexpr double PressTime = 0.1; // seconds
constexpr double ReleaseTime = 0.3;

// Has no value for a style without a colour of its own; the caller then leaves the tint alone.
std::optional<Color> ColorOf(UIButtonStyle style) {
	using enum UIButtonStyle;
	switch (style) {
	case LowContrastAction: return Color::White;
	case Action: return Color::Of(0xFFDB1C);
	case Neutral: return Color::Of(0x1EAFFF);
	case Gems: return Color::Of(0xC273F9);
	case Coins: return Color::Of(0x33A3E3);
	case Highlight: return Color::Of(0x91E32B);
	case Sell: return Color::Of(0xF1496A);
	case Disabled: return Color::Of(0xB9B9B9);
	case Affirmative:
	case Green: return Color::Of(0x9EFF21);
	case Blue: return Color::Of(0x2BA3E3);
	default: return std::nullopt;
	}
}

// Formatted as RRGGBBAA.
std::string Hexadecimal(const Color& color) {
	// Drops the first character of the colour's text. Six remaining digits have no alpha, so an
	// opaque one is added: FFDB1C becomes FFDB1CFF.
	const std::string digits = color.ToText().substr(1);
	return digits.size() == 6 ? digits + "FF" : digits;
}

std::string AmountText(std::int64_t amount) {
	return amount == 0 ? Localizer::Localize("free_label").text() : std::to_string(amount);
}

std::string AmountLabel(std::string_view amount, UIButtonIcon icon, const Color& color) {
	if (icon == UIButtonIcon::None) return Format("<color=#{0}> {1}", Hexadecimal(color), amount);
	// The number of the enum value goes into the sprite tag, so renumbering UIButtonIcon changes
	// which sprite a label asks for.
	return Format("<sprite={0}><color=#{1}> {2}", static_cast<int>(icon), Hexadecimal(color), amount);
}

} // namespace

void UiButton::List(Members& m) {
	Button::List(m);
	m("buttonStyle", buttonStyle)("onClickSound", onClickSound)("motionStyle", motionStyle);
	m.Optional("targetGraphic", targetGraphic).Optional("icon", icon).Optional("text", text);
	m("motionTargets", motionTargets);
}

void UiButton::SetButtonStyle(UIButtonStyle style) {
	buttonStyle = style;
	if (const auto color = ColorOf(style)) SetButtonStyle(*color);
}

void UiButton::SetText(const LocalizedString& localized) { Localizer::ApplyLocalization(*text, localized); }

void UiButton::SetAmount(std::int64_t amount, UIButtonIcon amountIcon, const Color& amountTextColor) {
	SetAmountLabel([&] {
		return AmountLabel(AmountText(amount), amount == 0 ? UIButtonIcon::None : amountIcon, amountTextColor);
	});
}

// The amount is finished text here, so a zero is neither replaced by the word for free nor
// stripped of its icon.
void UiButton::SetFormatedAmount(
	std::string_view formatedAmount, UIButtonIcon amountIcon, const Color& amountTextColor) {
	SetAmountLabel([&] { return AmountLabel(formatedAmount, amountIcon, amountTextColor); });
}

void UiButton::SetTextWithAmount(
	const LocalizedString& localized, std::int64_t amount, UIButtonIcon amountIcon, const Color& amountTextColor) {
	SetAmountLabel([&] {
		const std::string color = Hexadecimal(amountTextColor);
		// Zero comes here even with an icon, because AmountText turns it into the word for free.
		// The other format can therefore insert the number itself.
		if (amountIcon == UIButtonIcon::None || amount == 0)
			return Format("{0} <color=#{1}>{2}", localized.text(), color, AmountText(amount));
		return Format("{0} <sprite={1}><color=#{2}>{3}", localized.text(), static_cast<int>(amountIcon), color, amount);
	});
}

// A price that cannot be formatted is logged, and the label keeps its text.
void UiButton::SetAmountLabel(const std::function<std::string()>& compose) {
	// Composing happens inside the guard, which is why callers pass a function instead of a
	// finished string. Their functions capture arguments by reference and so must run before this
	// method returns.
	Log::Guard("The amount of a button", [&] { text->SetText(compose()); });
}

void UiButton::DoMotion() {
	// Completes a running animation first, so that quick presses do not change the resting scale.
	pressMotion.CompleteAndKill();
	if (motionStyle != UIButtonMotion::Bounce) return;
	Sequence bounce;
	for (const Ref<Object>& target : motionTargets.empty() ? std::vector{Ref<Object>(&object())} : motionTargets) {
		if (!target) continue;
		// This is the true resting scale only because the previous animation was completed above.
		const Vector3 resting = target->transform().scale();
		// All targets move together: a scale of 1 shrinks to 0.9 by 0.1 s, then returns by 0.4 s,
		// overshooting 1 a little because of OutBack.
		bounce.Insert(0, ScaleTo(*target, resting * PressedScale, PressTime));
		bounce.Insert(PressTime, ScaleTo(*target, resting, ReleaseTime).SetEasing(Easing::OutBack));
	}
	pressMotion = bounce;
}

Ref<IClickable> UiButton::Instantiate(Object& parent, bool worldPosStays) {
	// Otherwise a copy made during a press would start with a reduced scale and keep it.
	pressMotion.CompleteAndKill();
	return CopyClickable(object(), parent, worldPosStays).Find<UiButton>();
}

void UiButton::OnPointerClick(const Pointer& pointer) {
	Button::OnPointerClick(pointer);
	PlayUISoundEvent::Trigger(onClickSound);
}

// A submit comes without OnPointerDown, so it plays the sound but no bounce.
void UiButton::OnSubmit() {
	Button::OnSubmit();
	PlayUISoundEvent::Trigger(onClickSound);
}

} // namespace critters
