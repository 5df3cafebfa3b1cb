#pragma once

#include "velmora/base/collections/OrderedMap.h"

#include <string>

namespace velmora {

// A player's public profile, visible to all players. Empty texts mean that a field is not set. Games may implement this
// interface with their own records.
class IPlayerProfile {
public:
	using Metadata = OrderedMap<std::string, std::string>;

	virtual ~IPlayerProfile() = default;
	virtual const std::string& name() const = 0;
	virtual void SetName(std::string name) = 0;
	virtual const std::string& accountId() const = 0;
	virtual void SetAccountId(std::string accountId) = 0;
	virtual const std::string& region() const = 0;
	virtual void SetRegion(std::string region) = 0;
	virtual const std::string& pictureUrl() const = 0;
	virtual void SetPictureUrl(std::string pictureUrl) = 0;
	virtual const Metadata& metadata() const = 0;
	virtual void SetMetadata(Metadata metadata) = 0;
};

} // namespace velmora
