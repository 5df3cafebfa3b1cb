/*
 * Shows a short text that grows, rises, shrinks and then removes its object. The Setup methods
 * choose text, colour and peak scale, and Pop turns these into one animation. The object must be
 * in place before any of them is called, because Pop takes the start of the rise from its current
 * position.
 */
#include "game/battle/feedback/SkillText.h"

#include "game/battle/feedback/TextRise.h"
#include "game/battle/simulation/DestroyWhenCompleted.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/critters/CharacterStat.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

constexpr Color StatusColor{0.12f, 0.94f, 1, 1};
constexpr float SmallPeak = 0.6f;
constexpr float StatusPeak = 0.8f;
constexpr float Rise = 2;

// All times in gameplay seconds.
constexpr float GrowSeconds = 0.3f;
constexpr float ShrinkAt = 0.9f;
constexpr float LifeSeconds = 1.5f;

} // namespace

void SkillText::List(Members& m) { m("label", label)("iconRenderer", sprite); }

void SkillText::SetupWithText(std::string_view key, Sprite icon) {
	if (icon) {
		sprite->SetSprite(std::move(icon));
		sprite->object().SetActive(true);
	}
	Pop(Localizer::Localize(key), Color::White, SmallPeak);
}

void SkillText::SetupResistText() { Pop(Localizer::Localize("resist_key"), StatusColor, StatusPeak); }
void SkillText::SetupCleanseText() { Pop(Localizer::Localize("stat_cleanse_name"), StatusColor, StatusPeak); }

void SkillText::SetupMulticastText(std::int32_t multicastCount) {
	const std::string name = Localizer::Localize(ToLocalizationNameKey(CharacterStat::Multicast));
	// The number shown is one above the charges, so 2 charges read "x3".
	Pop(name + "! x" + std::to_string(multicastCount + 1), StatusColor, 1);
}

void SkillText::Pop(std::string_view text, const Color& color, float peakScale) {
	label->SetText(text);
	label->SetTint(color);
	// Texts start at this scale, so one from SetupWithText does not grow, while resist and cleanse
	// go from 0.6 to 0.8.
	object().transform().SetScale(SmallPeak);
	const Vector3 start = object().transform().worldPosition();
	Sequence motion;
	motion.Insert(0, ScaleTo(object(), peakScale, GrowSeconds).SetEasing(Easing::InCubic));
	// After growing until 0.3 the text holds its size, then shrinks from 0.9 to 1.5, ending
	// together with the rise.
	motion.Insert(ShrinkAt, ScaleTo(object(), 0.0f, LifeSeconds - ShrinkAt).SetEasing(Easing::InCubic));
	motion.Insert(0, MoveWorldTo(object(), Axis::Y, start.y + ClampTextRise(start, Rise), LifeSeconds));
	// If ToGameplayTime(1) gives 0.5, the time scale is 2 and the 1.5 seconds pass in 0.75.
	DestroyWhenCompleted(motion.SetTimeScale(1 / GameplaySimulator::ToGameplayTime(1)), object());
}

} // namespace critters
