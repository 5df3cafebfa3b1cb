#pragma once

#include "velmora/base/time/DateTime.h"
#include "velmora/platform/profiles/PlayerProfileFields.h"

#include <string>
#include <vector>

namespace velmora {
class Members;
}

namespace critters {

// A public player profile that can always be shown. A missing name or avatar is replaced by one that is derived from
// the account id, so every device shows the same one.
class EnrichedPlayerProfile : public PlayerProfileFields {
public:
	using StarterCritters = std::vector<std::string>; // the ids of their species

	EnrichedPlayerProfile() = default;
	// Creates a placeholder for a profile that is not available.
	EnrichedPlayerProfile(std::string accountId, StarterCritters starterCritters);
	EnrichedPlayerProfile(const IPlayerProfile& source, StarterCritters starterCritters);

	// Adds an avatar and its age to the metadata if they are missing.
	void EnrichMetadata(const StarterCritters& starterCritters);
	// The id of the avatar's species; may be empty for a profile that was loaded from the save.
	std::string GetAvatarId() const;
	DateTime lastUpdated() const { return lastUpdated_; }
	bool IsOutdated(DateTime now, std::int32_t ttlInSeconds) const {
		return (now - lastUpdated_).totalSeconds() > ttlInSeconds;
	}

	void List(Members& m);

private:
	DateTime lastUpdated_;
	StarterCritters starterCritters; // neither saved nor cloned
};

} // namespace critters
