#pragma once

#include "velmora/base/collections/Array.h"
#include "velmora/base/collections/OrderedMap.h"

#include <memory>
#include <string>
#include <vector>

namespace velmora {
class Members;
}

namespace critters {

struct CharacterInformation;

// All species. The id of a merged species consists of its parents' ids, joined by "_".
class CharacterRepository {
public:
	std::vector<std::shared_ptr<CharacterInformation>> characterInformationList;
	OrderedMap<std::string, std::shared_ptr<CharacterInformation>> characters;
	Array<std::string> starterCharacters; // in the order in which a new player is offered them

	void Prepare();
	// Rebuilds the list from the map.
	void BakeData();

	// Throws ArgumentException for an unknown id.
	const CharacterInformation& Item(std::string_view characterId) const { return *characters.At(characterId); }
	std::vector<std::shared_ptr<CharacterInformation>> GetAllMergesFromCharacter(
		std::string_view characterId, bool includeSelf) const;
	// Unknown ancestors are left out.
	std::vector<std::shared_ptr<CharacterInformation>> GetAllAncestorsFromCharacter(std::string_view characterId) const;

	void List(Members& m);
};

} // namespace critters
