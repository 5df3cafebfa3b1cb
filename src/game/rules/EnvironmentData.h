#pragma once

#include <cstdint>
#include <string>

namespace critters {

// The address of the game server.
struct EnvironmentData {
	static constexpr const char* UrlPreference = "metagame_url";
	static constexpr const char* PortPreference = "metagame_port";
	static constexpr const char* StackPreference = "metagame_stack";

	std::string metagameUrl;
	std::int32_t metagamePort = 0;
	std::string metagameStack;

	static EnvironmentData Local();
	// The addresses come from the game's settings.
	static EnvironmentData Stag();
	static EnvironmentData Prod();

	// Stored in the device's preferences. Values that are not stored are taken from the fallback.
	static EnvironmentData ReadEnv(const EnvironmentData& fallback);
	static void SaveEnv(const EnvironmentData& data);

	bool operator==(const EnvironmentData&) const = default;
};

} // namespace critters
