#pragma once

#include <cstdint>

struct CharacterInformation;
enum class CharacterAge : std::uint8_t;

namespace Velmora {
class IPlayerProfile;
}

// Changes the player's own public profile as the screens show it.
class IPlayerProfileWriter {
public:
	virtual ~IPlayerProfileWriter() = default;
	virtual void SetCache(const Velmora::IPlayerProfile& profile) = 0;
	virtual void SetCritterAvatar(const CharacterInformation& character, CharacterAge age) = 0;
};
