#pragma once

#include <string>

class Members;

// What differs from one deployment of the game to another: content/settings/game.json.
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
