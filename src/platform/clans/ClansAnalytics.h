#pragma once

#include "platform/analytics/IAnalytics.h"
#include "platform/clans/ClanRecords.h"

namespace Velmora {

// Reports the outcome of each operation that changes clans: "Clans:<action>Succeeded" or "Clans:<action>Failed". What
// an event has a place for but the client does not know (the placement, most clan names, levels) is sent empty.
class ClansAnalytics {
public:
	struct Event {
		std::string action;
		AnalyticsParameters parameters; // after the tenant id
		bool isErrorLast = false;       // else it stands before the placement
	};

	// Analytics may be absent.
	ClansAnalytics(std::shared_ptr<IAnalytics> analytics, std::string tenantId)
		: analytics(std::move(analytics)), tenantId(std::move(tenantId)) {}
	void Send(const Event& event, const std::optional<ClanError>& error = {}) const;

	static Event PlayerSync(const std::string& playerId, const OrderedMap<std::string, std::string>& clanNames = {});
	static Event ClanChange(std::string action, const Clan& clan);
	// With further parameters between the player and the placement.
	static Event MemberChange(std::string action, const std::string& clanId, const std::string& playerId,
		const AnalyticsParameters& further = {});
	static Event OwnershipTransfer(
		const std::string& clanId, const std::string& currentOwnerId, const std::string& previousOwnerId);

private:
	std::shared_ptr<IAnalytics> analytics;
	std::string tenantId;
};

} // namespace Velmora
