#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/collections/OrderedMap.h"

#include <optional>

namespace velmora {

using ClanMetadata = OrderedMap<std::string, std::string>;

// Joining a public clan succeeds at once; a private clan must approve the player.
ENUM(PrivacySettings, Public, Private);
ENUM(JoinClanResult, Approved, PendingApproval);
ENUM(OrderSettings, SlotsAvailable);
ENUM(ClanErrorType, InitializationAlreadyTriggered, NotInitialized, ServerError, AppNotFound, UserNotFound,
	InvalidInputData, MaxClansReached, ClanNotFound, Forbidden, MaxMembersReached, AlreadyMember, RequestNotFound,
	AlreadyProcessed, MembershipNotFound, MaxLevelReached, MinLevelReached);

struct ClanError {
	ClanErrorType error{};
	std::string reason;

	std::string ToText() const;
};

struct ClanMember {
	std::int32_t membershipLevel = 0; // as defined in the game's configuration on the service
	std::string membershipLevelTitle;
	std::string memberID;
	std::string memberName;
	std::optional<std::string> approverID{};
	std::optional<std::string> approverName{};
};

// To create or update a clan, set the first group of fields. The second group is filled by the service.
struct Clan {
	std::string id{};
	std::string name{};
	PrivacySettings privacySettings = PrivacySettings::Public;
	ClanMetadata metadata{};
	std::string region{};
	std::string description{};

	std::int32_t maxMembers = 0;
	std::int32_t membershipCount = 0;
	std::string ownerID{};
	std::string ownerName{};
	std::vector<ClanMember> roster{}; // the owner first
};

// Builds a clan to be passed to IClansCenter::CreateClan or UpdateClan.
class ClanBuilder {
public:
	explicit ClanBuilder(std::string name) { clan.name = std::move(name); }
	ClanBuilder& WithRegion(std::string region);
	ClanBuilder& WithDescription(std::string description);
	ClanBuilder& WithMetadata(ClanMetadata metadata);
	ClanBuilder& WithPrivacySettings(PrivacySettings privacySettings);
	// Assigns a new random id. CreateClan gives the clan another one, which its callback brings.
	Clan Build() const;
	Clan Build(std::string identifier) const;

private:
	Clan clan;
};

// The service uses only the name.
struct ClanQuery {
	std::string name;
	std::int32_t limit = 0;
	OrderSettings orderBy{};
	std::string lastReceivedId{};
};

struct ClanRecommendationFilter {
	std::string region{};
	std::string description{};
	std::int32_t maxResults = 0; // values below 1 mean 20
};

struct ClanSummary {
	std::string clanID;
	std::string clanName;
	std::int32_t membershipCount = 0;
	std::optional<std::string> region;
	std::optional<std::string> description;
	PrivacySettings privacySettings{};
	ClanMetadata metadata;
	std::int32_t maxMembers = 0;
};

struct ClanMembership {
	std::string clanID;
	std::string clanName;
	std::int32_t clanMemberCount = 0;
	ClanMetadata clanMetadata;
	std::string membershipLevel;
};

struct ClanMembershipRequest {
	std::string clanID;
	std::string message;
	std::string memberID;
	std::string memberName;
};

} // namespace velmora
