#include "game/battle/screens/feedback/SkillUsedTip.h"

#include "game/battle/simulation/GameplaySimulator.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/NewSkillHandler.h"
#include "game/ui/widgets/AsyncImage.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {
constexpr float Rise = 10;
constexpr double RiseTime = 0.4; // seconds at normal speed
constexpr double FadeTime = 0.5;
constexpr double RestTime = 0.5;
} // namespace

void SkillUsedTip::List(Members& m) {
	m("skillName", skillName)("skillIcon", skillIcon)("canvasGroup", canvasGroup)("originalPosition", originalPosition);
}

void SkillUsedTip::Present(const NewSkillHandler& skill) {
	Localizer::ApplyLocalization(skillName, skill.information().Name());
	skillIcon->SetProvider(skill.iconProvider());
	object().SetActive(true);
	canvasGroup->SetAlpha(0);

	Sequence steps;
	steps.Append(MoveTo(object(), Axis::Y, originalPosition.y + Rise, RiseTime).SetEasing(Easing::InSine));
	steps.Join(FadeTo(*canvasGroup, 1, FadeTime).SetEasing(Easing::OutBack)).AppendPause(RestTime);
	steps.Append(FadeTo(*canvasGroup, 0, FadeTime).SetEasing(Easing::InBack));
	steps.AppendCallback(WhileAlive(this, [this] { object().Destroy(); }));
	// The game speed is 0 in a paused battle, but the tip must still disappear.
	sequence = steps.SetTimeScale(std::max(GameplaySimulator::speed(), 1));
}

} // namespace critters
