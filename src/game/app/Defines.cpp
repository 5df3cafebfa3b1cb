#include "game/app/Defines.h"

#include "game/app/GameSettings.h"

const std::string& Defines::TournamentCode() { return GameSettings::Current().tournamentCode; }
