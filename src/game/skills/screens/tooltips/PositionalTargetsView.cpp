#include "game/skills/screens/tooltips/PositionalTargetsView.h"

#include "game/skills/CharacterSkillInformation.h"
#include "velmora/engine/scene/Object.h"

#include <algorithm>

namespace critters {

bool PositionalTargetsView::Show(const CharacterSkillInformation& skill) {
	const auto& targets = skill.positionalTargets;
	const bool isPositional = HasFlag(skill.target, TargetType::Positional) && !targets.empty();
	object().SetActive(isPositional);
	if (!isPositional) return false;

	const auto [lowest, highest] = std::ranges::minmax(targets);
	auto offset = -static_cast<std::int32_t>(skillPositionalTargets.size() / 2);
	for (const auto& dot : skillPositionalTargets) {
		dot->object().SetActive(offset >= std::min(lowest, 0) && offset <= std::max(highest, 0));
		dot->SetTint(std::ranges::count(targets, offset) ? TargetColor : offset == 0 ? Color::White : PassedColor);
		++offset;
	}
	return true;
}

} // namespace critters
