#pragma once

#include "game/save/storages/RosterStorage.h"

namespace critters {

namespace PartyHelper {

// Moves the members to the front, in their order, and the empty slots to the end.
void OrganizeParty(RosterStorage::Party& party);

} // namespace PartyHelper

} // namespace critters
