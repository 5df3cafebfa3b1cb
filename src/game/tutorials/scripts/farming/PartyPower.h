#pragma once

namespace critters {

class IPartyProvider;

// The sum of the members' power scores.
float PartyPower(IPartyProvider& party);

} // namespace critters
