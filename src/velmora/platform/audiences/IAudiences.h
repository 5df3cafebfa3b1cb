#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/core/Result.h"

namespace velmora {

// A player segment.
struct Audience {
	std::int64_t id = 0;
	bool isDefault = false;

	bool operator==(const Audience&) const = default;
	void List(Members& m) { m("id", id)("is_default", isDefault); }
};

using AudienceAttributes = OrderedMap<std::string, JsonValue>;

// Determines which segments the player belongs to. Results are not cached: every Fetch sends a request.
class IAudiences {
public:
	virtual ~IAudiences() = default;
	// The segments in the service's order. A failure holds an AudienceException.
	virtual Task<Result<std::vector<Audience>>> Fetch(AudienceAttributes attributes) = 0;
};

} // namespace velmora
