#pragma once

#include "velmora/base/records/Members.h"
#include "velmora/platform/profiles/PlayerProfileFields.h"

namespace velmora {

// The default implementation of a public profile, with the JSON names used in the cloud document.
class PlayerProfile : public PlayerProfileFields {
public:
	void List(Members& m) {
		m("Name", name_)("AccountID", accountId_)("Region", region_)("PictureURL", pictureUrl_)("Metadata", metadata_);
	}
};

} // namespace velmora
