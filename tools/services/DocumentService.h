#pragma once

#include "services/LocalService.h"
#include "velmora/base/collections/OrderedMap.h"

// The latest version of one document.
struct LocalDocument {
	std::int64_t timestamp = 0; // milliseconds
	JsonValue data;

	void List(Members& m) { m("timestampMilli", timestamp)("data", data); }
};

// The cloud-save service: private documents, which only their owner reads, and public ones. The last write wins.
class DocumentService : public StatefulService<OrderedMap<std::string, LocalDocument>> {
public:
	enum class Visibility { Private, Public };

	void AddRoutes(Router& router) override;

	std::optional<LocalDocument> Find(Visibility visibility, const std::string& accountId, const std::string& id) const;
	// Returns the timestamp, which strictly increases with every version of a document.
	std::int64_t Store(Visibility visibility, const std::string& accountId, const std::string& id, JsonValue data);

private:
	ServerResponse Fetch(const Call& call) const;
	ServerResponse FetchPublic(const Call& call) const;
	ServerResponse Publish(Visibility visibility, const Call& call);
};
