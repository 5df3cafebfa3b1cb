#pragma once

class IPartyProvider;

// The sum of the members' power scores.
float PartyPower(IPartyProvider& party);
