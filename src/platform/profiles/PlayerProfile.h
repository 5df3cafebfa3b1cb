#pragma once

#include "base/records/Members.h"
#include "platform/profiles/PlayerProfileFields.h"

namespace Velmora {

// The platform's own record of a public profile. Its members are listed as the cloud document names them.
class PlayerProfile : public PlayerProfileFields {
public:
	void List(Members& m) {
		m("Name", name_)("AccountID", accountId_)("Region", region_)("PictureURL", pictureUrl_)("Metadata", metadata_);
	}
};

} // namespace Velmora
