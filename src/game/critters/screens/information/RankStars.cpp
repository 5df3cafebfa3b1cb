/*
 * Draws a rank that counts from 0 as stars, either by swapping sprites or by hiding the unearned
 * ones.
 */
#include "game/critters/screens/information/RankStars.h"

#include "velmora/engine/scene/Object.h"

namespace critters {

void RankStars::Show(std::int32_t rank) {
	// Rank 2 fills the stars 0, 1 and 2, so three in all.
	for (std::int32_t i = 0; i < std::ssize(stars); ++i) stars[i]->SetSprite(i <= rank ? filledStar : emptyStar);
}

void ShowEarnedStars(const std::vector<Ref<Object>>& stars, std::int32_t rank) {
	for (std::int32_t i = 0; i < std::ssize(stars); ++i) stars[i]->SetActive(i <= rank);
}

} // namespace critters
