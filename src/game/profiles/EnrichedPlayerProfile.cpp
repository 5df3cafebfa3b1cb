/*
 * Builds a profile in layers. The constructor that takes an account id fills in a derived name,
 * picture and metadata; the one that takes a source profile delegates to it and then lays the
 * source's values on top. EnrichMetadata only adds missing entries, so it can run again after each
 * layer.
 */
#include "game/profiles/EnrichedPlayerProfile.h"

#include "game/profiles/DefaultProfile.h"
#include "game/profiles/PlayerProfileMetadataKeys.h"
#include "game/rules/AppDateTime.h"
#include "velmora/base/records/Members.h"
#include "velmora/base/text/Text.h"

namespace critters {

EnrichedPlayerProfile::EnrichedPlayerProfile(std::string accountId, StarterCritters starterCritters)
	: lastUpdated_(AppDateTime::UtcNow()), starterCritters(std::move(starterCritters)) {
	accountId_ = std::move(accountId);
	name_ = RandomName::EvaluateNameFrom(accountId_);
	// Needs accountId_ from above. The parameter of the same name has already been moved from, so
	// this-> is required to reach the filled member.
	pictureUrl_ = RandomAvatar::EvaluateAvatarFrom(accountId_, this->starterCritters);
	EnrichMetadata(this->starterCritters);
}

EnrichedPlayerProfile::EnrichedPlayerProfile(const IPlayerProfile& source, StarterCritters starterCritters)
	: EnrichedPlayerProfile(source.accountId(), std::move(starterCritters)) {
	if (!IsBlank(source.name())) name_ = source.name();
	if (!IsBlank(source.pictureUrl())) pictureUrl_ = source.pictureUrl();
	region_ = source.region();
	// Replaces the derived metadata as well, which is why the gaps have to be filled again
	// afterwards. lastUpdated_ stays at the time of construction, so the age of a copy counts from
	// now and not from its source.
	metadata_ = source.metadata();
	EnrichMetadata(this->starterCritters);
}

void EnrichedPlayerProfile::EnrichMetadata(const StarterCritters& starterCritters) {
	metadata_.TryAdd(
		PlayerProfileMetadataKeys::AvatarId, RandomAvatar::EvaluateAvatarFrom(accountId_, starterCritters));
	metadata_.TryAdd(PlayerProfileMetadataKeys::AvatarCharacterAge, "1");
}

std::string EnrichedPlayerProfile::GetAvatarId() const {
	const std::string* avatar = metadata_.Find(PlayerProfileMetadataKeys::AvatarId);
	return avatar ? *avatar : RandomAvatar::EvaluateAvatarFrom(accountId_, starterCritters);
}

void EnrichedPlayerProfile::List(Members& m) {
	m("metadata", metadata_).OmitEmpty()("Name", name_).OmitEmpty()("AccountID", accountId_).OmitEmpty();
	m("Region", region_).OmitEmpty()("PictureURL", pictureUrl_).OmitEmpty()("LastUpdated", lastUpdated_);
}

} // namespace critters
