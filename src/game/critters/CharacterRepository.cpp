/*
 * Keeps the species as a list and as a map by id. Prepare derives the map from the list and then
 * bakes the ancestor ids of each species, so it has to run before the queries; BakeData goes the
 * other way. The merge query scans the list, while the ancestor query starts from the map.
 */
#include "game/critters/CharacterRepository.h"

#include "game/critters/CharacterInformation.h"
#include "game/tables/Lookup.h"
#include "velmora/base/records/Members.h"

#include <algorithm>

namespace critters {

void CharacterRepository::Prepare() {
	FillLookup(characters, characterInformationList, &CharacterInformation::id);
	for (const auto& [id, character] : characters) character->BakeAncestorsIds();
}

void CharacterRepository::BakeData() { BakeLookup(characterInformationList, characters); }

std::vector<std::shared_ptr<CharacterInformation>> CharacterRepository::GetAllMergesFromCharacter(
	std::string_view characterId, bool includeSelf) const {
	std::vector<std::shared_ptr<CharacterInformation>> merges;
	for (const std::shared_ptr<CharacterInformation>& character : characterInformationList) {
		// The species itself passes only if its own ancestorsIds holds its id, so includeSelf
		// can't add it otherwise.
		const bool isRelated = std::ranges::find(character->ancestorsIds, characterId) != character->ancestorsIds.end();
		if (isRelated && (includeSelf || character->id != characterId)) merges.push_back(character);
	}
	return merges;
}

std::vector<std::shared_ptr<CharacterInformation>> CharacterRepository::GetAllAncestorsFromCharacter(
	std::string_view characterId) const {
	std::vector<std::shared_ptr<CharacterInformation>> ancestors;
	// An unknown species gives an empty result, not an exception as in Item.
	const std::shared_ptr<CharacterInformation> character = characters.ValueOr(characterId, nullptr);
	if (!character) return ancestors;
	for (const std::string& id : character->ancestorsIds) {
		const std::shared_ptr<CharacterInformation> ancestor = characters.ValueOr(id, nullptr);
		if (ancestor && ancestor != character) ancestors.push_back(ancestor);
	}
	return ancestors;
}

void CharacterRepository::List(Members& m) {
	m("CharacterInformationList", characterInformationList)("StarterCharacters", starterCharacters);
}

} // namespace critters
