/*
 * Keeps the species that the two parents can produce, groups them by rarity, splits the weight of
 * each rarity over its group and returns one flat list, heaviest first.
 */
#include "game/breeding/BreedingOutcomes.h"

#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/data/Economy.h"

#include <algorithm>

namespace critters {

std::vector<BreedingOutcome> GetBreedingOutcomes(const CharacterInformation& parent1,
	const CharacterInformation& parent2, const CharacterRepository& characterRepository, const Economy& economy) {
	const auto isInherited = [&](const std::string& ancestor) {
		return std::ranges::count(parent1.ancestorsIds, ancestor) + std::ranges::count(parent2.ancestorsIds, ancestor) >
			0;
	};
	const OrderedMap<Rarity, std::int32_t>& weights = economy.GetCritterRarityWeights();
	OrderedMap<Rarity, std::vector<std::shared_ptr<CharacterInformation>>> candidates;
	for (const auto& species : characterRepository.characterInformationList) {
		// A species without ancestors passes for every pair of parents, since all_of is true for
		// an empty list. The Contains test also keeps At below from meeting a rarity without a
		// weight.
		if (weights.Contains(species->rarity) && std::ranges::all_of(species->ancestorsIds, isInherited)) {
			candidates[species->rarity].push_back(species);
		}
	}

	std::vector<BreedingOutcome> outcomes;
	for (const auto& [rarity, group] : candidates) {
		// Integer division drops the remainder: a weight of 100 over three species gives 33 each,
		// and a group larger than its weight gives 0.
		const std::int32_t weight = weights.At(rarity) / static_cast<std::int32_t>(group.size());
		for (const auto& species : group) outcomes.push_back({species, weight});
	}
	std::ranges::stable_sort(outcomes, std::greater(), &BreedingOutcome::weight);
	return outcomes;
}

} // namespace critters
