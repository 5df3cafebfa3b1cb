#pragma once

#include "base/json/Json.h"
#include "platform/popups/rules/criteria/CriteriaField.h"

#include <vector>

namespace Velmora::Popups {

// Supplies the game's own values to criteria. Names come without their flag character.
class ILiveOpsCriteriaFieldFetcher {
public:
	virtual ~ILiveOpsCriteriaFieldFetcher() = default;

	virtual std::optional<CriteriaField> Fetch(const std::string& description) = 0;
	virtual std::optional<std::vector<CriteriaField>> FetchArray(const std::string& description) = 0;
	// For a path such as "player.wallet.gems": its root, usually ToJsonValue of a record. Null when unknown.
	virtual JsonValue AutoFetch(const std::string& description) = 0;
};

// One of several suppliers.
class ILiveOpsCriteriaFieldFetcherModule : public ILiveOpsCriteriaFieldFetcher {
public:
	virtual bool CanFetchField(const std::string& description) const = 0;
	// For the report of a conflict.
	virtual std::string name() const = 0;
};

} // namespace Velmora::Popups
