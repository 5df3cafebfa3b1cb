#pragma once

#include "game/icons/AtlasSprite.h"
#include "platform/connection/KorvaneLogLevel.h"
#include "platform/core/options/VelmoraPlatformOptions.h"

#include <cstdint>

struct EnvironmentData;

// Numbers and names that hold for the whole game.
struct Defines {
	static constexpr std::uint8_t MaxSkillRank = 4;
	static constexpr std::uint8_t MaxPartySlots = 5;
	static constexpr std::uint8_t MaxCritterRank = 5;
	static constexpr std::uint8_t MaxEquipmentRank = 5;
	static constexpr std::uint8_t MaxEquipmentLevel = 15;
	static constexpr std::uint8_t MaxEquipmentsPerSet = 30;
	static constexpr const char* BuiltInAtlasGuid = Atlases::Items;
	static constexpr float DashSpeed = 6.5f; // of a fighter with dash
	static constexpr bool RandomMultipliers = true; // damage and healing vary a little

	static constexpr Velmora::PlatformEnvironment Environment = Velmora::PlatformEnvironment::Production;
	static constexpr const char* ProjectId = "tarnivo";
	static constexpr const char* HalvexProjectId = "tarnivo"; // for analytics
	static constexpr std::int32_t RemoteConfigTimeoutInSeconds = 6;
	static constexpr std::int32_t ClientDelay = 0; // offline clients answer at once

	// What the device says when it is first asked for; that holds until the process ends. Only developers change the
	// server.
	static Velmora::KorvaneLogLevel KorvaneLogLevel();
	static EnvironmentData& CurrentEnvironmentData();

	// Whoever enters it takes part in the tournament. It comes with the settings of the game.
	static const std::string& TournamentCode();
	// Addresses of services, from the same settings: the base of the one, the health check of the other.
	static const std::string& AuthenticationHost();
	static const std::string& ConfigurationHost();

	static Velmora::VelmoraPlatformOptions Options() { return Velmora::VelmoraPlatformOptions(ProjectId, Environment); }
};
