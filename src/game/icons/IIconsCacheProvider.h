#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace critters {

enum class CharacterAge : std::uint8_t;
class IAsyncSpriteProvider;

// Icons of critters. Each is loaded once and shared by all screens.
class IIconsCacheProvider {
public:
	virtual ~IIconsCacheProvider() = default;
	virtual std::shared_ptr<IAsyncSpriteProvider> GetCharacterIcon(
		const std::string& characterId, CharacterAge age) = 0;
};

} // namespace critters
