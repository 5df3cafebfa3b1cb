/*
 * Fills the stored profile from any profile object and names its fields for the save.
 */
#include "game/save/storages/PlayerProfileStorage.h"

namespace critters {

void PlayerProfileStorage::Set(const IPlayerProfile& profile) {
	name_ = profile.name();
	accountId_ = profile.accountId();
	region_ = profile.region();
	pictureUrl_ = profile.pictureUrl();
	metadata_ = profile.metadata();
	// An earlier acceptance by the service does not cover the content just copied.
	published = false;
}

void PlayerProfileStorage::List(Members& m) {
	m("Name", name_).OmitEmpty()("AccountID", accountId_).OmitEmpty()("Region", region_).OmitEmpty();
	m("PictureURL", pictureUrl_).OmitEmpty()("Metadata", metadata_)("Published", published);
}

} // namespace critters
