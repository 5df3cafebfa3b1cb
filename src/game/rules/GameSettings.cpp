#include "game/rules/GameSettings.h"

#include "velmora/base/records/Members.h"
#include "velmora/engine/assets/ShippedData.h"

namespace critters {

// Read only once, since the file does not change while the game runs.
const GameSettings& GameSettings::Current() {
	static const GameSettings settings = ReadShipped<GameSettings>("game");
	return settings;
}

void GameSettings::List(Members& m) {
	m("TournamentCode", tournamentCode)("RewardedAdUnit", rewardedAdUnit);
	m("StagingGameServer", stagingGameServer)("ProductionGameServer", productionGameServer);
	m("AuthenticationHost", authenticationHost)("ConfigurationHost", configurationHost);
}

} // namespace critters
