/*
 * Hands out squares from a pool that only grows: surplus squares are hidden and kept for a later
 * species.
 */
#include "game/dex/screens/page/DexRelativesView.h"

#include "game/dex/screens/critters/DexSquareView.h"
#include "velmora/engine/scene/Object.h"

namespace critters {

std::vector<Ref<DexSquareView>> DexRelativesView::GetPoolCards(std::size_t count) {
	object().SetActive(count > 0);
	while (poolCards.size() < count) {
		poolCards.emplace_back(squareTemplate.Instantiate(grid.get()).Find<DexSquareView>());
		cardCreated.Set(poolCards.back());
	}
	// With 5 squares pooled and a count of 3, the first 3 are shown and the last 2 hidden.
	for (std::size_t i = 0; i < poolCards.size(); ++i) poolCards[i]->object().SetActive(i < count);
	return {poolCards.begin(), poolCards.begin() + static_cast<std::ptrdiff_t>(count)};
}

} // namespace critters
