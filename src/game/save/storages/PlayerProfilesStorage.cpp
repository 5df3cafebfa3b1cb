/*
 * Lists the cached profiles for the save; the header only forward-declares their type.
 */
#include "game/save/storages/PlayerProfilesStorage.h"

#include "game/profiles/EnrichedPlayerProfile.h"

namespace critters {

void PlayerProfilesStorage::List(Members& m) { m("Profiles", profiles); }

} // namespace critters
