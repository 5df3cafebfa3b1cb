#pragma once

#include "game/skills/screens/buttons/CharacterSkillButtonView.h"

namespace critters {

// A row of skill buttons, one for each slot.
class CharacterSkillButtonGridView final : public Component {
public:
	std::vector<Ref<CharacterSkillButtonView>> skillButtons;

	void List(Members& m) override { m("skillButtons", skillButtons); }
};

} // namespace critters
