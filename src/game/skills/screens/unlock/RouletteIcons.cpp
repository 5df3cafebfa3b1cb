/*
 * Draws random skills and creates an icon handler for each draw that has an icon; waiting and
 * disposal then run over that same list.
 */
#include "game/skills/screens/unlock/RouletteIcons.h"

#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/CharacterSkillRepository.h"
#include "velmora/base/random/Random.h"

namespace critters {

namespace {
constexpr int Draws = 12;
}

RouletteIcons::RouletteIcons(const CharacterSkillRepository& skillRepository) {
	const auto& skills = skillRepository.skillInformationList;
	// A draw that hits a skill without an icon is not repeated, and a skill can be drawn twice.
	for (int draw = 0; draw < Draws && !skills.empty(); ++draw) {
		const AtlasSprite& icon = skills[Random::Range(0, static_cast<std::int32_t>(skills.size()))]->icon;
		if (!icon.sprite.empty()) icons.push_back(Make<SpriteAddressableHandler>(icon));
	}
}

Task<> RouletteIcons::UntilLoaded(CancellationToken cancellation) {
	for (const auto& icon : icons) co_await icon->UntilIsLoaded(cancellation);
}

void RouletteIcons::Dispose() {
	for (const auto& icon : icons) icon->Dispose();
}

} // namespace critters
