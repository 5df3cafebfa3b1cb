#pragma once

#include "game/profiles/IPlayerProfileReader.h"
#include "game/rules/CharacterAge.h"

#include <string>

struct CharacterInformation;

// Edits the player's own public profile. Each edit raises onProfileChanged, on which the profile is stored and
// published: setting one of the four texts always does, metadata only when they differ. Replacing the whole map is no
// edit.
class IPlayerProfileWriter : public IPlayerProfileReader {
public:
	using IPlayerProfileReader::SetMetadata;

	// Takes over a whole profile. Without an account id it gets that of the player who last signed in here.
	virtual void SetCache(const IPlayerProfile& profile) = 0;
	virtual void SetMetadata(const std::string& key, const std::string& value) = 0;
	virtual void RemoveMetadata(const std::string& key) = 0;
	// Counts as one edit.
	virtual void SetMetadataBatch(const Metadata& batch) = 0;
	virtual void SetCritterAvatar(const CharacterInformation& character, CharacterAge age) = 0;
};
