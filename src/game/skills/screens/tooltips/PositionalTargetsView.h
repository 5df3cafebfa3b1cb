#pragma once

#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

namespace critters {

struct CharacterSkillInformation;

// A row of dots that shows which party positions a skill reaches, relative to its user in the middle.
class PositionalTargetsView final : public Component {
public:
	static constexpr Color TargetColor = Color::Of(0x52A844);
	static constexpr Color PassedColor{0.5f, 0.5f, 0.5f}; // for positions between the user and a target

	// Hides itself and returns false if the skill does not target positions.
	bool Show(const CharacterSkillInformation& skill);

	void List(Members& m) override { m("skillPositionalTargets", skillPositionalTargets); }

private:
	std::vector<Ref<Image>> skillPositionalTargets; // for the offsets -4 to 4
};

} // namespace critters
