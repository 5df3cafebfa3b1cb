#pragma once

#include <string>

namespace velmora {
class Members;
}

namespace critters {

// The settings that depend on the deployment, from content/settings/game.json.
struct GameSettings {
	std::string tournamentCode;
	std::string rewardedAdUnit;
	std::string stagingGameServer;
	std::string productionGameServer;
	std::string authenticationHost;
	std::string configurationHost;

	static const GameSettings& Current();

	void List(Members& m);
};

} // namespace critters
