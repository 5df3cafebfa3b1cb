#pragma once

#include <cstdint>
#include <memory>
#include <string>

class CharacterInstance;
class ICharacterInstance;

// A roster that a broker writes: the one in the save, or the cache that the screens show.
class IRoster {
public:
	static constexpr std::uint8_t NoLevelCap = 255;

	virtual ~IRoster() = default;
	// Both give null when the critter is not there.
	virtual std::shared_ptr<ICharacterInstance> GetCharacter(const std::string& uniqueId) const = 0;
	virtual std::shared_ptr<ICharacterInstance> RemoveCharacter(const std::string& uniqueId) = 0;
	virtual bool IsCharacterInParty(const std::string& uniqueId) const = 0;
	// False when a critter with that unique id is there already.
	virtual bool TryAddCharacter(std::shared_ptr<CharacterInstance> characterInstance) = 0;
	virtual void SetStartingCharacterId(const std::string& characterId) = 0;
};
