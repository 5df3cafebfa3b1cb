#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/time/DateTime.h"

#include <memory>
#include <string>
#include <vector>

namespace critters {

class EnrichedPlayerProfile;

// Read access to the public profiles of other players that this device has fetched.
class IPlayerProfilesReader {
public:
	using Profiles = OrderedMap<std::string, std::shared_ptr<EnrichedPlayerProfile>>; // by account id

	virtual ~IPlayerProfilesReader() = default;

	virtual const Profiles& cachedProfiles() const = 0;
	// The account ids whose profiles need to be fetched.
	virtual std::vector<std::string> GetMissingAndOutdated(
		const std::vector<std::string>& accountIds, DateTime now) const = 0;
};

} // namespace critters
