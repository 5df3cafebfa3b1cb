/*
 * Shows a number or word for damage, healing and similar events on a fighter. SetupWithValue can
 * be called repeatedly: it adds to a running amount, then sets colours, icon, text and size from
 * the new total and makes the number pop. MoveDamageText sends the text on its way and has it
 * destroyed at the end, using the type and critical flag that the setup stored. Sizes are measured
 * once in OnCreated, and later scaling starts from those.
 */
#include "game/battle/feedback/DamageText.h"

#include "game/battle/feedback/TextRise.h"
#include "game/battle/simulation/DestroyWhenCompleted.h"
#include "game/critters/AffinitySystemManager.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/wallet/AmountText.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/picture/Painter.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/text/Label.h"

#include <optional>

namespace critters {

namespace {

using enum DamageType;

struct TextGradient {
	Color top;
	Color bottom;
};

constexpr TextGradient Flames{{1, 0.827f, 0.349f}, {1, 0.325f, 0}};
constexpr Color RegenerationColor{0.75f, 1, 0.63f};
constexpr Color PoisonGlow{0.416f, 0.078f, 1, 0.2f};
constexpr Color PoisonInnerGlow{0.878f, 0.541f, 1, 0.3f};

constexpr float PoisonSize = 0.8f;
// A hit for this share of the maximum health, or more, is shown at twice the normal size.
constexpr float MaxSizeAtShare = 0.2f;

constexpr float PopScale = 1.35f;
constexpr double PopSeconds = 0.15;
constexpr double FlightSeconds = 1;
constexpr double CriticalFlightSeconds = 1.5;
constexpr double ShrinkSeconds = 0.3;
constexpr float Rise = 1;
constexpr float Drift = 0.25f;

// Types without a gradient of their own give nullopt, and ApplyColors then uses a flat tint.
// Allies hit by a skill get the same colours as burning.
std::optional<TextGradient> GradientOf(DamageType type, bool isAlly) {
	switch (type) {
	case Skill: return isAlly ? Flames : TextGradient{{1, 0.925f, 0.624f}, {1, 0.78f, 0.31f}};
	case Heal: return TextGradient{{0.192f, 1, 0.082f}, {0.706f, 1, 0.667f}};
	case Burn: return Flames;
	case Thorns: return TextGradient{{0.529f, 1, 0.855f}, {0.325f, 1, 0.533f}};
	case Blind:
	case Dodge: return TextGradient{};
	case Poison: return TextGradient{{0.882f, 0.682f, 1}, {0.733f, 0.267f, 1}};
	case Doom: return TextGradient{{1, 0.678f, 0.804f}, {1, 0, 0.388f}};
	case Shield: return TextGradient{{0.122f, 0.722f, 0.98f}, {0.071f, 0.682f, 0.945f}};
	default: return std::nullopt;
	}
}

// Widening to 64 bits comes before abs, because the smallest 32-bit value has no positive
// counterpart in 32 bits. The sign is dropped; Text adds a plus where one is wanted.
std::string AmountOf(std::int32_t amount) { return ToGroupedString(std::abs(std::int64_t{amount})); }

} // namespace

void DamageText::List(Members& m) {
	m("label", label)("iconRenderer", iconRenderer)("glowRenderer", glowRenderer);
	m("innerGlowRenderer", innerGlowRenderer)("critRenderer", critRenderer);
	m("iconShield", iconShield)("iconBurn", iconBurn)("iconPoison", iconPoison)("iconDoom", iconDoom);
	m("iconThorns", iconThorns)("iconStrong", iconStrong)("iconWeak", iconWeak);
}

void DamageText::OnCreated() {
	// Taken before any scaling, so that ApplySize can multiply by its factor repeatedly without
	// the changes adding up.
	originalTextSize = label->size();
	originalGlowSize = glowRenderer->object().transform().scale();
	originalIconSize = iconRenderer->object().transform().scale();
	originalCritSize = critRenderer->object().transform().scale();
}

void DamageText::SetupWithValue(std::int32_t value, Traits skillTraits, const NewCharacterHandler& target,
	const IAffinityProvider& affinityProvider, DamageType type, bool critical, bool isAlly) {
	// Amounts add up over calls, and one critical hit keeps the text critical. The type, in
	// contrast, is that of the latest call.
	amount += value;
	isCritical |= critical;
	damageType = type;
	ApplyColors(isAlly);
	critRenderer->object().SetActive(isCritical);
	// Skill damage shows how the traits match up, and other types show their own icon. An empty
	// sprite hides the renderer.
	const Sprite icon = type == Skill ? AffinityIcon(skillTraits, target.traits(), affinityProvider) : KindIcon();
	iconRenderer->SetSprite(icon);
	iconRenderer->object().SetActive(static_cast<bool>(icon));
	label->SetText(Text());

	const float maxHp = target.maxHp().value();
	// Grows with the accumulated amount: with 1000 maximum health, a total of 100 is a share of
	// 0.1 and a factor of 1.5, and 200 or more gives 2. A negative total counts as 0. Without a
	// positive maximum, the largest size is used.
	const float share = maxHp > 0 ? std::clamp(static_cast<float>(amount) / maxHp, 0.0f, MaxSizeAtShare)
								  : MaxSizeAtShare;
	// Text and icon must already be set here, because ApplySize measures both to place the icon.
	// Poison keeps its small size whatever the amount.
	ApplySize(type == Poison ? PoisonSize : 1 + share / MaxSizeAtShare);

	// Each value that is added makes the number pop.
	Object& content = *label->object().parent();
	// A pop that is still running is finished first, so that the scale read next is the resting
	// one. Otherwise quick hits would each enlarge an already enlarged number.
	pop.Complete();
	const Vector3 restScale = content.transform().scale();
	content.transform().SetScale(restScale * PopScale);
	pop = ScaleTo(content, restScale, PopSeconds);
}

void DamageText::ApplyColors(bool isAlly) {
	const std::optional<TextGradient> gradient = GradientOf(damageType, isAlly);
	label->SetHasGradient(gradient.has_value());
	if (gradient)
		label->SetGradient({gradient->top, gradient->top, gradient->bottom, gradient->bottom});
	else
		label->SetTint(damageType == Regeneration ? RegenerationColor : Color::White);

	glowRenderer->SetTint(PoisonGlow);
	innerGlowRenderer->SetTint(PoisonInnerGlow);
	// Both glows belong to poison alone and are switched off again when a later value has another
	// type.
	glowRenderer->object().SetActive(damageType == Poison);
	innerGlowRenderer->object().SetActive(damageType == Poison);
}

Sprite DamageText::KindIcon() const {
	switch (damageType) {
	case Burn: return iconBurn;
	case Thorns: return iconThorns;
	case Poison: return iconPoison;
	case Doom: return iconDoom;
	case Shield: return iconShield;
	// Types without an icon give an empty sprite.
	default: return {};
	}
}

// Compares each trait of the skill with the target's traits. Strong wins over weak: a strong match
// returns at once, while a weak one is only remembered until the map has been searched. A skill
// with one strong and one weak trait thus shows iconStrong in whatever order the map lists them.
Sprite DamageText::AffinityIcon(
	Traits skillTraits, Traits targetTraits, const IAffinityProvider& affinityProvider) const {
	// A neutral side has no advantage or drawback, so no icon appears.
	if (skillTraits == Traits::Neutral || targetTraits == Traits::Neutral) return {};
	bool weak = false;
	for (const auto& [trait, affinity] : affinityProvider.GetAffinityMap()) {
		if (trait == Traits::Neutral || trait == Traits::All || !HasFlag(skillTraits, trait)) continue;
		if (HasFlag(targetTraits, affinity->strongAgainst)) return iconStrong;
		weak |= HasFlag(targetTraits, affinity->weakAgainst);
	}
	return weak ? iconWeak : Sprite();
}

std::string DamageText::Text() const {
	if (damageType == Heal || damageType == Shield) return "+" + AmountOf(amount);
	// Misses and dodges show a word in place of the amount.
	if (damageType == Blind) return "<i>Miss!!</i>";
	if (damageType == Dodge) return "<i>Dodge!!</i>";
	return isCritical ? "<i>" + AmountOf(amount) + "!!!</i>" : AmountOf(amount);
}

void DamageText::ApplySize(float factor) {
	label->SetSize(factor * originalTextSize);
	glowRenderer->object().transform().SetScale(originalGlowSize * factor);
	critRenderer->object().transform().SetScale(originalCritSize * factor);
	// Without an icon there is no width to read and nothing to place.
	if (!iconRenderer->sprite()) return;
	// The icon is placed to the left of the digits, whatever their width.
	Transform& icon = iconRenderer->object().transform();
	icon.SetScale(originalIconSize * factor);
	// The label's size was set above, so its width already includes the factor. Text of 60 and an
	// icon of 20 make 80 picture units; the icon's position is then 40 to the left, converted to
	// world units.
	const float widths = label->PreferredWidth() + iconRenderer->sprite().width() * icon.scale().x;
	icon.SetPosition({-widths / 2 / Painter::PictureUnitsPerWorldUnit, 0});
}

void DamageText::MoveDamageText(bool isAlly) {
	// Stops an earlier flight, so that a second call starts from the present position without two
	// sequences pulling at the object.
	moveSequence.Kill();
	const double seconds = isCritical ? CriticalFlightSeconds : FlightSeconds;
	const float reach = isCritical ? 2 : 1;
	const Vector3 start = object().transform().worldPosition();
	Sequence flight;
	if (damageType == Heal) {
		// Healing rises straight up and takes the normal flight time even when critical; only the
		// shrinking then waits for the longer duration.
		flight.Insert(0, MoveWorldTo(object(), Axis::Y, start.y + ClampTextRise(start, Rise), FlightSeconds));
	} else {
		// Allies' texts drift to the left and others to the right, twice as far when critical. A
		// critical text on an ally at x = 3 ends at 2.5.
		const float aside = start.x + (isAlly ? -Drift : Drift) * reach;
		// The two axes are separate motions with different easing, so the text follows a curve and
		// not a straight line.
		flight.Insert(0, MoveWorldTo(object(), Axis::X, aside, seconds).SetEasing(Easing::InCirc));
		flight.Insert(0, MoveWorldTo(object(), Axis::Y, start.y + ClampTextRise(start, Rise * reach), seconds));
	}
	// Shrinking fills the last 0.3 seconds: from 0.7 normally, and from 1.2 for a critical hit.
	flight.Insert(seconds - ShrinkSeconds, ScaleTo(object(), 0.0f, ShrinkSeconds).SetEasing(Easing::OutSine));
	moveSequence = DestroyWhenCompleted(flight, object());
}

// Adds to the same running amount as SetupWithValue but refreshes only the digits, leaving colour,
// icon and size as they are.
void DamageText::OldDamageText(std::int32_t value) {
	amount += value;
	label->SetText(AmountOf(amount));
}

} // namespace critters
