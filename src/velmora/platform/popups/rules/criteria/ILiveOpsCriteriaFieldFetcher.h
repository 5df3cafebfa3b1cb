#pragma once

#include "velmora/base/json/Json.h"
#include "velmora/platform/popups/rules/criteria/CriteriaField.h"

#include <vector>

namespace velmora::Popups {

// Provides the game's own values for criteria. Names are passed without their prefix ("~" or "*").
class ILiveOpsCriteriaFieldFetcher {
public:
	virtual ~ILiveOpsCriteriaFieldFetcher() = default;

	virtual std::optional<CriteriaField> Fetch(const std::string& description) = 0;
	virtual std::optional<std::vector<CriteriaField>> FetchArray(const std::string& description) = 0;
	// For a path such as "player.wallet.gems", returns the root object, usually created with ToJsonValue. Null if
	// unknown.
	virtual JsonValue AutoFetch(const std::string& description) = 0;
};

// A provider that can be combined with others.
class ILiveOpsCriteriaFieldFetcherModule : public ILiveOpsCriteriaFieldFetcher {
public:
	virtual bool CanFetchField(const std::string& description) const = 0;
	// Used to report conflicts.
	virtual std::string name() const = 0;
};

} // namespace velmora::Popups
