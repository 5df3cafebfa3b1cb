#pragma once

#include "services/LocalService.h"
#include "velmora/base/collections/OrderedMap.h"

// The mailbox service: one news item for everybody, and the claims of each account. Claiming a second time fails.
class MailService : public StatefulService<OrderedMap<std::string, std::vector<JsonValue>>> {
public:
	void AddRoutes(Router& router) override;

private:
	std::vector<JsonValue>& ClaimsOf(const Call& call);
	ServerResponse AddClaim(const Call& call);
	ServerResponse MarkAsClaimed(const Call& call);
};
