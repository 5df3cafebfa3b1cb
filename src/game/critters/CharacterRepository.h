#pragma once

#include "base/collections/Array.h"
#include "base/collections/OrderedMap.h"

#include <memory>
#include <string>
#include <vector>

struct CharacterInformation;
class Members;

// All species. The id of a merge is that of its parents, joined by "_".
class CharacterRepository {
public:
	std::vector<std::shared_ptr<CharacterInformation>> characterInformationList;
	OrderedMap<std::string, std::shared_ptr<CharacterInformation>> characters;
	Array<std::string> starterCharacters; // in the order in which a new player is offered them

	void Prepare();
	// Takes the list from the look-up.
	void BakeData();

	// Throws ArgumentException when there is none.
	const CharacterInformation& Item(std::string_view characterId) const { return *characters.At(characterId); }
	std::vector<std::shared_ptr<CharacterInformation>> GetAllMergesFromCharacter(
		std::string_view characterId, bool includeSelf) const;
	// Without those that are not present.
	std::vector<std::shared_ptr<CharacterInformation>> GetAllAncestorsFromCharacter(std::string_view characterId) const;

	void List(Members& m);
};
