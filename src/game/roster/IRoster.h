#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace critters {

class CharacterInstance;
class ICharacterInstance;

// A roster that a broker changes: the one in the save, or the cache that the screens show.
class IRoster {
public:
	static constexpr std::uint8_t NoLevelCap = 255;

	virtual ~IRoster() = default;
	// Both return null when the critter does not exist.
	virtual std::shared_ptr<ICharacterInstance> GetCharacter(const std::string& uniqueId) const = 0;
	virtual std::shared_ptr<ICharacterInstance> RemoveCharacter(const std::string& uniqueId) = 0;
	virtual bool IsCharacterInParty(const std::string& uniqueId) const = 0;
	// Returns false when a critter with the same unique id exists.
	virtual bool TryAddCharacter(std::shared_ptr<CharacterInstance> characterInstance) = 0;
	virtual void SetStartingCharacterId(const std::string& characterId) = 0;
};

} // namespace critters
