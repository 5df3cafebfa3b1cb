#pragma once

#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/clans/ClanRecords.h"

namespace velmora {

// Sends an analytics event for each operation that changes clans: "Clans:<action>Succeeded" or "Clans:<action>Failed".
// Parameters that the client cannot know, such as the placement and most clan names, are sent empty.
class ClansAnalytics {
public:
	struct Event {
		std::string action;
		AnalyticsParameters parameters; // after the tenant id
		bool isErrorLast = false; // otherwise the error precedes the placement
	};

	// Without analytics, pass null.
	ClansAnalytics(std::shared_ptr<IAnalytics> analytics, std::string tenantId)
		: analytics(std::move(analytics)), tenantId(std::move(tenantId)) {}
	void Send(const Event& event, const std::optional<ClanError>& error = {}) const;

	static Event PlayerSync(const std::string& playerId, const OrderedMap<std::string, std::string>& clanNames = {});
	static Event ClanChange(std::string action, const Clan& clan);
	// `further` parameters are placed between the player and the placement.
	static Event MemberChange(std::string action, const std::string& clanId, const std::string& playerId,
		const AnalyticsParameters& further = {});
	static Event OwnershipTransfer(
		const std::string& clanId, const std::string& currentOwnerId, const std::string& previousOwnerId);

private:
	std::shared_ptr<IAnalytics> analytics;
	std::string tenantId;
};

} // namespace velmora
