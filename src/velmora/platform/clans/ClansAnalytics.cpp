/*
 * Builds the analytics events of clan operations and sends them with their outcome. The static
 * builders return an Event with its own parameters; Send puts the tenant id in front, adds the
 * error if there is one and completes the event's name. The place of the error among the
 * parameters depends on isErrorLast.
 */
#include "velmora/platform/clans/ClansAnalytics.h"

#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"

namespace velmora {

void ClansAnalytics::Send(const Event& event, const std::optional<ClanError>& error) const {
	if (!analytics) return;
	AnalyticsParameters parameters{{"tenantId", tenantId}};
	for (const auto& [name, value] : event.parameters) {
		// Reserves the error's place before the placement; the real text replaces the empty one
		// after the loop.
		if (error && name == "placement" && !event.isErrorLast) parameters.Set("error", "");
		parameters.Set(name, value);
	}
	if (error) parameters.Set("error", "Error " + error->ToText());
	analytics->SendEvent("Clans:" + event.action + (error ? "Failed" : "Succeeded"), parameters);
}

// Both lists are filled in one pass, so the position of an id matches that of its name.
ClansAnalytics::Event ClansAnalytics::PlayerSync(
	const std::string& playerId, const OrderedMap<std::string, std::string>& clanNames) {
	std::vector<std::string> ids;
	std::vector<std::string> names;
	for (const auto& [id, name] : clanNames) {
		ids.push_back(id);
		names.push_back(name);
	}
	return {"PlayerSync",
		{{"playerId", playerId}, {"placement", ""}, {"clanIds", Join(ids, ",")}, {"clanNames", Join(names, ",")}},
		true};
}

ClansAnalytics::Event ClansAnalytics::ClanChange(std::string action, const Clan& clan) {
	return {std::move(action),
		{{"clanId", clan.id}, {"clanName", clan.name}, {"ownerId", clan.ownerID},
			{"privacySettings", Format("{0}", clan.privacySettings)}, {"placement", ""}},
		true};
}

ClansAnalytics::Event ClansAnalytics::MemberChange(
	std::string action, const std::string& clanId, const std::string& playerId, const AnalyticsParameters& further) {
	Event event{std::move(action), {{"clanId", clanId}, {"clanName", ""}, {"playerId", playerId}}};
	for (const auto& [name, value] : further) event.parameters.Set(name, value);
	// Set after the `further` parameters so that it follows them; Send also needs it to place the
	// error.
	event.parameters.Set("placement", "");
	return event;
}

ClansAnalytics::Event ClansAnalytics::OwnershipTransfer(
	const std::string& clanId, const std::string& currentOwnerId, const std::string& previousOwnerId) {
	return {"ClanOwnershipTransferred",
		{{"clanId", clanId}, {"clanName", ""}, {"currentOwnerId", currentOwnerId}, {"previousOwnerId", previousOwnerId},
			{"placement", ""}}};
}

} // namespace velmora
