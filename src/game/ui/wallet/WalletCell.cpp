/*
 * Shows the amount of one currency as a number or as a countdown. Setup applies a value at once,
 * while UpdateValue counts to it; both first complete a running count. The count writes its
 * progress to the shown value, from which OnUpdate refreshes the countdown. Show and Hide scale
 * the cell with a tween of their own, so they do not disturb a count.
 */
#include "game/ui/wallet/WalletCell.h"

#include "game/rules/AppDateTime.h"
#include "game/ui/widgets/CountdownText.h"
#include "game/wallet/AmountText.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"

namespace critters {

namespace {

constexpr double UpdateRate = 1.0 / 30; // seconds between two refreshes of the countdown
constexpr double PresentationTime = 0.25;
constexpr double CountTime = 0.65;
constexpr double PunchTime = 0.2;
constexpr Vector3 PunchStrength{0.4f, 0.4f, 0.4f};
constexpr int PunchVibrato = 15;
constexpr float PunchElasticity = 1.5f;

} // namespace

void WalletCell::List(Members& m) { m.Optional("icon", icon)("label", label)("shinyController", shinyController); }

void WalletCell::Setup(
	ItemType currencyType, std::shared_ptr<IAsyncSpriteProvider> sprite, const WalletAmount& initial) {
	updateSequence.CompleteAndKill();
	label->SetTint(ToTextColor(currencyType));
	if (icon) icon->SetProvider(std::move(sprite));
	shown = initial;
	SetLabel(shown);
}

void WalletCell::SetLabel(const WalletAmount& value) {
	// The countdown replaces the number only at zero and while the refill time lies ahead: 90
	// seconds before it, the label reads "01:30".
	if (value.amount == 0 && value.nextFreeCurrencyTime) {
		const TimeSpan remaining = *value.nextFreeCurrencyTime - AppDateTime::UtcNow();
		if (remaining > TimeSpan()) return label->SetText(ShortCountdownText(remaining));
	}
	const std::string cap = value.maxFreeAmount > 0 ? "/" + ToCurrencyString(value.maxFreeAmount) : "";
	label->SetText(ToCurrencyString(value.amount) + cap);
}

void WalletCell::UpdateValue(const WalletAmount& value) {
	// Completed rather than just killed, so that the comparison below sees the last target and not
	// a number halfway.
	updateSequence.CompleteAndKill();
	if (shown.amount < value.amount) shinyController->ShineOnce();
	shown.maxFreeAmount = value.maxFreeAmount;
	// Zero with a refill time is not counted to; the label changes at once.
	if (value.amount != 0 || !value.nextFreeCurrencyTime) return CountTo(value.amount);
	shown = value;
	SetLabel(shown);
}

void WalletCell::CountTo(std::int64_t amount) {
	const auto show = [this](std::int64_t counted) {
		// Stored at each step, so that a refresh by OnUpdate or a later count starts from the
		// number on display.
		shown.amount = counted;
		// Passed without a refill time, so that this call writes a number even at 0.
		SetLabel({counted, shown.maxFreeAmount});
	};
	Sequence count;
	count.Append(TweenValue<std::int64_t>(
		this, [this] { return shown.amount; }, show, amount, CountTime)
			.SetEasing(Easing::Linear));
	if (icon)
		count.Join(Punch(icon->object(), Property::Scale, PunchStrength, PunchTime, PunchVibrato, PunchElasticity));
	updateSequence = count;
}

void WalletCell::OnUpdate() {
	if (!shown.nextFreeCurrencyTime) return;
	// Unscaled time keeps the countdown running while the game time is slowed or paused. At 60
	// frames per second, about every second frame refreshes the label.
	updateTimer += Clock().unscaledFrameTime;
	if (updateTimer < UpdateRate) return;
	updateTimer = 0;
	// A time that has come is dropped, which ends the refreshes until a value brings a new one.
	if (*shown.nextFreeCurrencyTime <= AppDateTime::UtcNow())
		shown.nextFreeCurrencyTime.reset();
	else
		SetLabel(shown);
}

// The layout group takes the scale into account, so the other cells move along during the animation.
void WalletCell::Show() {
	// A repeated call must not restart the animation. Cells start as presented, so the first call
	// that has an effect is Hide.
	if (std::exchange(isPresented, true)) return;
	// Also drops the callback of a running Hide, which would deactivate the cell again.
	presentationSequence.Kill();
	object().SetActive(true);
	presentationSequence = ScaleTo(object(), 1, PresentationTime).SetEasing(Easing::OutBack);
	if (!animated) presentationSequence.CompleteAndKill();
}

void WalletCell::Hide() {
	if (!std::exchange(isPresented, false)) return;
	presentationSequence.Kill();
	presentationSequence = ScaleTo(object(), 0, PresentationTime).SetEasing(Easing::InBack);
	// Set before the completion below, so that a cell without animation is deactivated as well.
	presentationSequence.WhenCompleted([this] { object().SetActive(false); });
	if (!animated) presentationSequence.CompleteAndKill();
}

void WalletCell::DisableMotion() {
	animated = false;
	presentationSequence.CompleteAndKill();
}

Vector3 WalletCell::iconPosition() const { return (icon ? icon->object() : object()).transform().worldPosition(); }

} // namespace critters
