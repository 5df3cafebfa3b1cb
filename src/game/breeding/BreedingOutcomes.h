#pragma once

#include <cstdint>
#include <memory>
#include <vector>

class CharacterRepository;
class Economy;
struct CharacterInformation;

// A species that a pair can bring forth. Its chance is its share of all weights.
struct BreedingOutcome {
	std::shared_ptr<const CharacterInformation> species;
	std::int32_t weight = 0;
};

// Every species all of whose ancestors are among those of the parents, the likeliest first. The species of one rarity
// share that rarity's weight, so adding species does not make a rarity more common.
std::vector<BreedingOutcome> GetBreedingOutcomes(const CharacterInformation& parent1,
	const CharacterInformation& parent2, const CharacterRepository& characterRepository, const Economy& economy);
