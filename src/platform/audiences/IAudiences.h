#pragma once

#include "base/collections/OrderedMap.h"
#include "engine/tasks/Task.h"
#include "platform/core/Result.h"

namespace Velmora {

// A segment of players.
struct Audience {
	std::int64_t id = 0;
	bool isDefault = false;

	bool operator==(const Audience&) const = default;
	void List(Members& m) { m("id", id)("is_default", isDefault); }
};

using AudienceAttributes = OrderedMap<std::string, JsonValue>;

// Tells which segments the player belongs to. Nothing is cached: every fetch is one request.
class IAudiences {
public:
	virtual ~IAudiences() = default;
	// In the service's order. A failure is an AudienceException.
	virtual Task<Result<std::vector<Audience>>> Fetch(AudienceAttributes attributes) = 0;
};

} // namespace Velmora
