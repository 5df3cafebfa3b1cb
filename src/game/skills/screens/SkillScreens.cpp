#include "engine/scene/ComponentTypes.h"
#include "game/skills/screens/buttons/CharacterSkillButtonGridView.h"
#include "game/skills/screens/buttons/SkillRevealAnimation.h"
#include "game/skills/screens/tooltips/PositionalTargetsView.h"
#include "game/skills/screens/tooltips/SkillTooltip.h"
#include "game/skills/screens/tooltips/SkillUnlockTooltip.h"

void RegisterSkillScreens() {
	ComponentTypes::Add<CharacterSkillButtonView>("CharacterSkillButtonView");
	ComponentTypes::Add<CharacterSkillButtonGridView>("CharacterSkillButtonGridView");
	ComponentTypes::Add<SkillRevealAnimation>("SkillRevealAnimation");
	ComponentTypes::Add<PositionalTargetsView>("PositionalTargetsView");
	ComponentTypes::Add<SkillTooltip>("SkillTooltip");
	ComponentTypes::Add<SkillUnlockTooltip>("SkillUnlockTooltip");
}
