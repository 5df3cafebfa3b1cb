/*
 * Turns the avatar entries of a profile's metadata into an icon and frame colours. AvatarOf reads
 * the two entries, GetAvatarProvider picks the icon from them, and GetAvatar adds colours by the
 * rarity of the species.
 */
#include "game/profiles/PlayerProfileExtensions.h"

#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/icons/IIconsCacheProvider.h"
#include "game/profiles/PlayerProfileMetadataKeys.h"
#include "game/rules/CharacterAge.h"
#include "game/rules/Colors.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/platform/profiles/IPlayerProfile.h"

#include <optional>

namespace critters {

namespace {

struct Avatar {
	std::string critterId;
	CharacterAge age;
};

// Both entries must be present and the age must parse as a number; otherwise the profile counts as
// having no avatar. Whether the species exists is left to GetAvatar.
std::optional<Avatar> AvatarOf(const IPlayerProfile& profile) {
	const std::string* id = profile.metadata().Find(PlayerProfileMetadataKeys::AvatarId);
	const std::string* age = profile.metadata().Find(PlayerProfileMetadataKeys::AvatarCharacterAge);
	std::int32_t number = 0;
	if (!id || !age || !TryParse(*age, number)) return std::nullopt;
	return Avatar{*id, static_cast<CharacterAge>(number)};
}

} // namespace

std::shared_ptr<IAsyncSpriteProvider> PlayerProfileExtensions::GetAvatarProvider(
	const IPlayerProfile* profile, IIconsCacheProvider* icons) {
	if (!profile || !icons) return nullptr;
	const Avatar avatar = AvatarOf(*profile).value_or(Avatar{"chicken", CharacterAge::Baby});
	return icons->GetCharacterIcon(avatar.critterId, avatar.age);
}

ProfileAvatar PlayerProfileExtensions::GetAvatar(
	const IPlayerProfile* profile, const CharacterRepository& characters, IIconsCacheProvider* icons) {
	ProfileAvatar result{GetAvatarProvider(profile, icons), Colors::DefaultFrameColor, Colors::DefaultInnerFrameColor};
	if (!profile || !icons) return result;
	const std::optional<Avatar> avatar = AvatarOf(*profile);
	const std::shared_ptr<CharacterInformation> critter = avatar
		? characters.characters.ValueOr(avatar->critterId, nullptr)
		: nullptr;
	// True for a known species, and also without an avatar, since the chicken is then shown on
	// purpose with the default colours. With a profile and icons, it is false only if the avatar
	// names a species that the repository lacks.
	result.found = critter || !avatar;
	if (critter) {
		result.frameColor = ToColor(critter->rarity);
		result.innerFrameColor = ToDarkColor(critter->rarity);
	}
	return result;
}

} // namespace critters
