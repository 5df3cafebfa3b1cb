#pragma once

#include "base/records/Members.h"
#include "engine/scene/Component.h"

// The timing of a skill's purchase in the skills tab, in seconds.
class CharacterSkillsRevealConfig final : public Component {
public:
	// From the roulette's start until the button takes its bought look, under a cover.
	double switchDelaySeconds = 0.75;
	double estimatedRouletteDuration = 2;
	// The reveal begins this long after the roulette's end; if negative, before its estimated end.
	double revealStartDelayFromRouletteStart = 0;
	double tooltipDelayAfterRevealSeconds = 0.5;
	double cooldownPauseAfterRevealSeconds = 0.065;
	// 0: the tooltip stays.
	double tooltipAutoHideAfterRevealSeconds = 0;

	void List(Members& m) override {
		m("switchDelaySeconds", switchDelaySeconds)("estimatedRouletteDuration", estimatedRouletteDuration);
		m("revealStartDelayFromRouletteStart", revealStartDelayFromRouletteStart);
		m("tooltipDelayAfterRevealSeconds", tooltipDelayAfterRevealSeconds);
		m("cooldownPauseAfterRevealSeconds", cooldownPauseAfterRevealSeconds);
		m("tooltipAutoHideAfterRevealSeconds", tooltipAutoHideAfterRevealSeconds);
	}
};
