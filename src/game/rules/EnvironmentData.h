#pragma once

#include <cstdint>
#include <string>

// Where the game server is, and which part of it serves the game.
struct EnvironmentData {
	static constexpr const char* UrlPreference = "metagame_url";
	static constexpr const char* PortPreference = "metagame_port";
	static constexpr const char* StackPreference = "metagame_stack";

	std::string metagameUrl;
	std::int32_t metagamePort = 0;
	std::string metagameStack;

	static EnvironmentData Local();
	// Their addresses stand in the settings of the game.
	static EnvironmentData Stag();
	static EnvironmentData Prod();

	// Kept on the device. What was never saved there comes from the fallback.
	static EnvironmentData ReadEnv(const EnvironmentData& fallback);
	static void SaveEnv(const EnvironmentData& data);

	bool operator==(const EnvironmentData&) const = default;
};
