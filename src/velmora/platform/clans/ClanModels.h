/*
 * Describes the JSON of the services as plain structs, in which List pairs each JSON key with a
 * field. A derived model calls the List of its base first, so the inherited fields belong to the
 * same JSON object and not to a nested one. The keys are the contract with the service, while the
 * fields can be renamed freely. ClansCache holds a Player as it is; ToEntity, privacySettings and
 * value translate raw fields into the types that callers see.
 */
#pragma once

#include "velmora/base/records/Members.h"
#include "velmora/platform/clans/ClanRecords.h"

namespace velmora::ClanModels {

// The JSON models of the clans service and the clan recommendation service, reduced to the fields that the client
// reads.

// A player or a clan.
struct Entity {
	std::string publicID{};
	std::string name{};
	ClanMetadata metadata{};

	void List(Members& m) { m("publicID", publicID)("name", name)("metadata", metadata); }
};

// Within this namespace the name hides velmora::ClanSummary, which is a different type with other
// field names, meant for callers.
struct ClanSummary : Entity {
	std::int32_t membershipCount{};
	bool allowApplication{};
	bool autoJoin{};

	// Public needs both flags. A clan that takes applications but does not admit players
	// automatically counts as Private, just like one that takes no applications.
	PrivacySettings privacySettings() const {
		return allowApplication && autoJoin ? PrivacySettings::Public : PrivacySettings::Private;
	}
	void List(Members& m) {
		Entity::List(m);
		m("membershipCount", membershipCount)("allowApplication", allowApplication)("autoJoin", autoJoin);
	}
};

// The player's clans grouped by state. The entries carry no level or member count; those are in
// the Membership with the same clan id.
struct PlayerClans {
	std::vector<Entity> owned{};
	std::vector<Entity> approved{};
	std::vector<Entity> banned{};
	std::vector<Entity> denied{};
	std::vector<Entity> pendingApplications{};
	std::vector<Entity> pendingInvites{};

	void List(Members& m) {
		m("owned", owned)("approved", approved)("banned", banned);
		m("denied", denied)("pendingApplications", pendingApplications)("pendingInvites", pendingInvites);
	}
};

// The relation between a player and a clan, seen from the player. A record can exist with
// `approved` false, so finding one does not prove that the player belongs to the clan.
struct Membership {
	bool approved{};
	bool denied{};
	bool banned{};
	ClanSummary clan{};
	std::string level{};
	std::string message{};

	// Filled by position, so the order must follow the fields of ClanMembership: swapping the id
	// and the name would still compile. The three flags and the message are dropped.
	ClanMembership ToEntity() const { return {clan.publicID, clan.name, clan.membershipCount, clan.metadata, level}; }
	void List(Members& m) {
		m("approved", approved)("denied", denied)("banned", banned);
		m("clan", clan)("level", level)("message", message);
	}
};

struct Player : Entity {
	PlayerClans clans{};
	std::vector<Membership> memberships{};

	void List(Members& m) {
		Entity::List(m);
		m("clans", clans)("memberships", memberships);
	}
};

struct RosterMembershipPlayer : Entity {
	std::optional<Entity> approver{};

	void List(Members& m) {
		Entity::List(m);
		m("approver", approver);
	}
};

// The relation seen from the clan: it names the player where Membership names the clan. The same
// struct serves the roster and the pending applications.
struct RosterMembership {
	std::string level{};
	std::string message{};
	std::optional<std::string> publicID{};
	RosterMembershipPlayer player{};

	void List(Members& m) {
		m("level", level)("message", message)("publicID", publicID);
		m("player", player);
	}
};

struct ClanMemberships {
	std::vector<RosterMembership> pendingApplications{};

	void List(Members& m) { m("pendingApplications", pendingApplications); }
};

// Region and description are plain strings here, whereas RecommendedClan receives them as objects
// with a validity flag.
struct GetClanByIdResponse : ClanSummary {
	Entity owner{};
	std::vector<RosterMembership> roster{};
	ClanMemberships memberships{};
	std::string region{};
	std::string description{};

	void List(Members& m) {
		ClanSummary::List(m);
		m("owner", owner)("roster", roster)("memberships", memberships);
		m("region", region)("description", description);
	}
};

struct SearchClansResponse {
	std::vector<ClanSummary> clans{};

	void List(Members& m) { m("clans", clans); }
};

struct JoinClanResponse {
	bool approved{};

	void List(Members& m) { m("approved", approved); }
};

// Rules that the service enforces. The client reads only maxMembers and membershipLevels.
struct GameClanConfig : Entity {
	std::int32_t maxMembers{};
	// Keyed by the level's text, with its number as the value.
	OrderedMap<std::string, std::int32_t> membershipLevels{};
	std::int32_t cooldownAfterDeleteInSeconds{};
	std::int32_t cooldownAfterDenyInSeconds{};
	std::int32_t cooldownBeforeApply{};
	std::int32_t cooldownBeforeInviteInSeconds{};
	std::int32_t maxClansPerPlayer{};
	std::int32_t maxPendingInvites{};
	std::int32_t minLevelOffsetToDemoteMember{};
	std::int32_t minLevelOffsetToPromoteMember{};
	std::int32_t minLevelOffsetToRemoveMember{};
	std::int32_t minLevelToAcceptApplication{};
	std::int32_t minLevelToCreateInvitation{};
	std::int32_t minLevelToRemoveMember{};

	// Some keys lack the suffix of their fields: cooldownAfterDeleteInSeconds is listed as
	// "cooldownAfterDelete".
	void List(Members& m) {
		Entity::List(m);
		m("maxMembers", maxMembers)("membershipLevels", membershipLevels)(
			"cooldownAfterDelete", cooldownAfterDeleteInSeconds);
		m("cooldownAfterDeny", cooldownAfterDenyInSeconds)("cooldownBeforeApply", cooldownBeforeApply)(
			"cooldownBeforeInvite", cooldownBeforeInviteInSeconds);
		m("maxClansPerPlayer", maxClansPerPlayer)("maxPendingInvites", maxPendingInvites)(
			"minLevelOffsetToDemoteMember", minLevelOffsetToDemoteMember);
		m("minLevelOffsetToPromoteMember", minLevelOffsetToPromoteMember)("minLevelOffsetToRemoveMember",
			minLevelOffsetToRemoveMember)("minLevelToAcceptApplication", minLevelToAcceptApplication);
		m("minLevelToCreateInvitation", minLevelToCreateInvitation)("minLevelToRemoveMember", minLevelToRemoveMember);
	}
};

// A text that may be missing, sent as an object: {"String": "EU", "Valid": true} gives "EU". With
// "Valid" false the value is nullopt whatever the text holds, so an empty text and a missing one
// stay distinct.
struct OptionalField {
	std::string text{};
	bool valid{};

	std::optional<std::string> value() const { return valid ? std::optional(text) : std::nullopt; }
	void List(Members& m) { m("String", text)("Valid", valid); }
};

struct RecommendedClan : ClanSummary {
	OptionalField region{};
	OptionalField description{};

	void List(Members& m) {
		ClanSummary::List(m);
		m("region", region)("description", description);
	}
};

struct ClanRecommendationResponse {
	std::vector<RecommendedClan> clans{};

	void List(Members& m) { m("clans", clans); }
};

} // namespace velmora::ClanModels
