#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace critters {

class CharacterRepository;
class Economy;
struct CharacterInformation;

// A species that two parents can produce. Its probability is its share of the total weight.
struct BreedingOutcome {
	std::shared_ptr<const CharacterInformation> species;
	std::int32_t weight = 0;
};

// All species whose ancestors are all among those of the parents, the most likely first. The species of one rarity
// share the weight of that rarity, so adding a species does not make its rarity more common.
std::vector<BreedingOutcome> GetBreedingOutcomes(const CharacterInformation& parent1,
	const CharacterInformation& parent2, const CharacterRepository& characterRepository, const Economy& economy);

} // namespace critters
