#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/platform/profiles/IPlayerProfile.h"

#include <optional>
#include <string>

namespace critters {

// Raised when an entry of a profile's metadata was added or changed. Without a value, the entry was removed.
struct MetadataChange {
	std::string key;
	std::optional<std::string> value;

	bool operator==(const MetadataChange&) const = default;
};

// Read access to the player's own public profile.
class IPlayerProfileReader : public IPlayerProfile {
public:
	// False until the profile has been loaded from the save.
	virtual IEventBinder<bool>& isSet() const = 0;
	virtual IEventBinder<std::string>& playerNameBinder() const = 0;
	virtual IEventBinder<std::string>& accountIdBinder() const = 0;
	virtual IEventBinder<std::string>& regionBinder() const = 0;
	virtual IEventBinder<std::string>& pictureUrlBinder() const = 0;
	virtual IEventBinder<MetadataChange>& metadataBinder() const = 0;
	// Raised after each edit.
	virtual IEventBinder<>& onProfileChanged() const = 0;
};

} // namespace critters
