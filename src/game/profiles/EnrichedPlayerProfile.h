#pragma once

#include "base/time/DateTime.h"
#include "platform/profiles/PlayerProfileFields.h"

#include <string>
#include <vector>

class Members;

// A player's public profile, completed so that it can always be shown: who has no name or picture gets ones that follow
// from the account id, the same on every device.
class EnrichedPlayerProfile : public Velmora::PlayerProfileFields {
public:
	using StarterCritters = std::vector<std::string>; // species

	EnrichedPlayerProfile() = default;
	// Stands in for a profile that is not at hand.
	EnrichedPlayerProfile(std::string accountId, StarterCritters starterCritters);
	EnrichedPlayerProfile(const IPlayerProfile& source, StarterCritters starterCritters);

	// Names an avatar and its age where the metadata do not.
	void EnrichMetadata(const StarterCritters& starterCritters);
	// The species in the picture. Empty for a profile from the save that names none.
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
