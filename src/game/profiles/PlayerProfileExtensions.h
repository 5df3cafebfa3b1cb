#pragma once

#include "velmora/engine/math/Color.h"

#include <memory>

namespace velmora {
class IPlayerProfile;
}

namespace critters {

class CharacterRepository;
class IAsyncSpriteProvider;
class IIconsCacheProvider;

// A profile's avatar image with the colours of its frame.
struct ProfileAvatar {
	std::shared_ptr<IAsyncSpriteProvider> sprite; // null without a profile or icon cache
	Color frameColor;
	Color innerFrameColor;
	bool found = false;
};

// Avatar images for public profiles. A profile without a valid avatar shows a chicken.
namespace PlayerProfileExtensions {
std::shared_ptr<IAsyncSpriteProvider> GetAvatarProvider(const IPlayerProfile* profile, IIconsCacheProvider* icons);
ProfileAvatar GetAvatar(
	const IPlayerProfile* profile, const CharacterRepository& characters, IIconsCacheProvider* icons);
} // namespace PlayerProfileExtensions

} // namespace critters
