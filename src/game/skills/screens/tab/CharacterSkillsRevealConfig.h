#pragma once

#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/Component.h"

namespace critters {

// The timing of a skill purchase in the skills tab, in seconds.
class CharacterSkillsRevealConfig final : public Component {
public:
	// From the start of the roulette until the button below the cover shows the purchased skill.
	double switchDelaySeconds = 0.75;
	double estimatedRouletteDuration = 2;
	// The delay from the end of the roulette to the reveal. If negative, the reveal starts before the estimated end.
	double revealStartDelayFromRouletteStart = 0;
	double tooltipDelayAfterRevealSeconds = 0.5;
	double cooldownPauseAfterRevealSeconds = 0.065;
	// 0 keeps the tooltip open.
	double tooltipAutoHideAfterRevealSeconds = 0;

	void List(Members& m) override {
		m("switchDelaySeconds", switchDelaySeconds)("estimatedRouletteDuration", estimatedRouletteDuration);
		m("revealStartDelayFromRouletteStart", revealStartDelayFromRouletteStart);
		m("tooltipDelayAfterRevealSeconds", tooltipDelayAfterRevealSeconds);
		m("cooldownPauseAfterRevealSeconds", cooldownPauseAfterRevealSeconds);
		m("tooltipAutoHideAfterRevealSeconds", tooltipAutoHideAfterRevealSeconds);
	}
};

} // namespace critters
