#pragma once

#include "game/icons/AtlasSprite.h"
#include "velmora/platform/connection/KorvaneLogLevel.h"
#include "velmora/platform/core/options/VelmoraPlatformOptions.h"

#include <cstdint>

namespace critters {

struct EnvironmentData;

// Constants of the whole game.
struct Defines {
	static constexpr std::uint8_t MaxSkillRank = 4;
	static constexpr std::uint8_t MaxPartySlots = 5;
	static constexpr std::uint8_t MaxCritterRank = 5;
	static constexpr std::uint8_t MaxEquipmentRank = 5;
	static constexpr std::uint8_t MaxEquipmentLevel = 15;
	static constexpr std::uint8_t MaxEquipmentsPerSet = 30;
	static constexpr const char* BuiltInAtlasGuid = Atlases::Items;
	static constexpr float DashSpeed = 6.5f; // speed of a fighter with the status Dash
	static constexpr bool RandomMultipliers = true; // damage and healing vary randomly

	static constexpr PlatformEnvironment Environment = PlatformEnvironment::Production;
	static constexpr const char* ProjectId = "tarnivo";
	static constexpr const char* HalvexProjectId = "tarnivo"; // for analytics
	static constexpr std::int32_t RemoteConfigTimeoutInSeconds = 6;
	// The preference that overrides which data set the configuration service has chosen, and its value in the
	// tournament.
	static constexpr const char* CalibrationOverridePreference = "calibration_override";
	static constexpr const char* TournamentCalibration = "newcritters";
	static constexpr std::int32_t ClientDelay = 0; // simulated latency of offline clients; 0 for none

	// Read from the device's preferences at the first call, then unchanged until the process ends. Only developers
	// change the server.
	static velmora::KorvaneLogLevel KorvaneLogLevel();
	static EnvironmentData& CurrentEnvironmentData();

	// The code that players enter to join the tournament. Part of the game's settings.
	static const std::string& TournamentCode();
	// Server addresses from the game's settings: the base URL for authentication, and the URL of the configuration
	// service's health check.
	static const std::string& AuthenticationHost();
	static const std::string& ConfigurationHost();

	static VelmoraPlatformOptions Options() { return VelmoraPlatformOptions(ProjectId, Environment); }
};

} // namespace critters
