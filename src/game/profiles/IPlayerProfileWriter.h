#pragma once

#include "game/profiles/IPlayerProfileReader.h"
#include "game/rules/CharacterAge.h"

#include <string>

namespace critters {

struct CharacterInformation;

// Edits the player's own public profile. Each edit raises onProfileChanged, after which the profile is stored and
// published. Setting the name, account id, region or picture is always an edit, setting metadata only when they differ.
// Replacing the whole metadata map is not an edit.
class IPlayerProfileWriter : public IPlayerProfileReader {
public:
	using IPlayerProfileReader::SetMetadata;

	// Copies a whole profile. If it has no account id, that of the player who last signed in on this device is used.
	virtual void SetCache(const IPlayerProfile& profile) = 0;
	virtual void SetMetadata(const std::string& key, const std::string& value) = 0;
	virtual void RemoveMetadata(const std::string& key) = 0;
	// Counts as a single edit.
	virtual void SetMetadataBatch(const Metadata& batch) = 0;
	virtual void SetCritterAvatar(const CharacterInformation& character, CharacterAge age) = 0;
};

} // namespace critters
