#pragma once

#include "platform/core/options/VelmoraPlatformOptions.h"

#include <cstdint>

// Numbers and names that hold for the whole game.
struct Defines {
	static constexpr std::uint8_t MaxSkillRank = 4;
	static constexpr std::uint8_t MaxPartySlots = 5;
	static constexpr std::uint8_t MaxCritterRank = 5;
	static constexpr std::uint8_t MaxEquipmentRank = 5;
	static constexpr std::uint8_t MaxEquipmentLevel = 15;
	static constexpr std::uint8_t MaxEquipmentsPerSet = 30;
	static constexpr float DashSpeed = 6.5f; // of a fighter with dash
	static constexpr bool RandomMultipliers = true; // damage and healing vary a little

	static constexpr Velmora::PlatformEnvironment Environment = Velmora::PlatformEnvironment::Production;
	static constexpr const char* ProjectId = "tarnivo";
	static constexpr std::int32_t RemoteConfigTimeoutInSeconds = 6;

	// Whoever enters it takes part in the tournament. It comes with the settings of the game.
	static const std::string& TournamentCode();
	static Velmora::VelmoraPlatformOptions Options() { return Velmora::VelmoraPlatformOptions(ProjectId, Environment); }
};
