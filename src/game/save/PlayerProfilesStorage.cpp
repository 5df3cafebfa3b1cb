#include "game/save/PlayerProfilesStorage.h"

#include "game/profiles/EnrichedPlayerProfile.h"

void PlayerProfilesStorage::List(Members& m) { m("Profiles", profiles); }
