/*
 * Formats clan errors as text and implements ClanBuilder, whose With methods change the builder's
 * own clan and return the builder for chaining.
 */
#include "velmora/platform/clans/ClanRecords.h"

#include "velmora/base/Guid.h"
#include "velmora/base/text/Format.h"

namespace velmora {

std::string ClanError::ToText() const { return Format("{0}: {1}", error, reason); }

ClanBuilder& ClanBuilder::WithRegion(std::string region) {
	clan.region = std::move(region);
	return *this;
}

ClanBuilder& ClanBuilder::WithDescription(std::string description) {
	clan.description = std::move(description);
	return *this;
}

ClanBuilder& ClanBuilder::WithMetadata(ClanMetadata metadata) {
	clan.metadata = std::move(metadata);
	return *this;
}

ClanBuilder& ClanBuilder::WithPrivacySettings(PrivacySettings privacySettings) {
	clan.privacySettings = privacySettings;
	return *this;
}

Clan ClanBuilder::Build() const { return Build(Guid::New().ToText()); }

Clan ClanBuilder::Build(std::string identifier) const {
	// Works on a copy, so the builder keeps its clan without this id and can build further clans
	// from it.
	Clan built = clan;
	built.id = std::move(identifier);
	return built;
}

} // namespace velmora
