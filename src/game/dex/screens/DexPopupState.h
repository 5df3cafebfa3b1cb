#pragma once

#include "velmora/base/Enum.h"

namespace critters {

// The pages of the dex: the grid of species, one species, the grid of badges, one badge.
ENUM(DexPopupState, GridView, CritterView, AchievementsGridView, AchievementView);

constexpr bool IsFromCritterDexTab(DexPopupState state) {
	return state == DexPopupState::GridView || state == DexPopupState::CritterView;
}

constexpr bool IsFromAchievementTab(DexPopupState state) { return !IsFromCritterDexTab(state); }

} // namespace critters
