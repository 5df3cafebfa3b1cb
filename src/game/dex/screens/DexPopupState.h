#pragma once

#include "base/Enum.h"

// What the dex shows: the grid of species, the page of one, the grid of badges, the detail of one.
ENUM(DexPopupState, GridView, CritterView, AchievementsGridView, AchievementView);

constexpr bool IsFromCritterDexTab(DexPopupState state) {
	return state == DexPopupState::GridView || state == DexPopupState::CritterView;
}

constexpr bool IsFromAchievementTab(DexPopupState state) { return !IsFromCritterDexTab(state); }
