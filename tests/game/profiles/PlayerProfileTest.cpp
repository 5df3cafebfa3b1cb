#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/icons/IAsyncSpriteProvider.h"
#include "game/icons/IIconsCacheProvider.h"
#include "game/profiles/DefaultProfile.h"
#include "game/profiles/EnrichedPlayerProfile.h"
#include "game/profiles/PlayerProfileExtensions.h"
#include "game/profiles/PlayerProfileHelper.h"
#include "game/profiles/PlayerProfileMetadataKeys.h"
#include "game/rules/CharacterAge.h"
#include "game/rules/Colors.h"
#include "velmora/base/records/Record.h"

#include <gtest/gtest.h>

static const std::vector<std::string> Starters{"chicken", "hedgehog", "camel"};

// Computed elsewhere: every device must show the same player under the same name.
TEST(DefaultProfile, FollowsFromTheAccountId) {
	EXPECT_EQ(RandomName::EvaluateNameFrom(" "), "Bold Tamer");
	EXPECT_EQ(RandomName::EvaluateNameFrom("0f8fad5b-d9cb-469f-a165-70867728950e"), "OnyxRune");
	EXPECT_EQ(RandomAvatar::EvaluateAvatarFrom("0f8fad5b-d9cb-469f-a165-70867728950e", Starters), "camel");
	// A letter beyond ASCII pins how such ids are read, for the name and the avatar alike.
	EXPECT_EQ(RandomName::EvaluateNameFrom("Zoë"), "DampVole");
	EXPECT_EQ(RandomAvatar::EvaluateAvatarFrom("Zoë", Starters), "hedgehog");
	EXPECT_EQ(RandomAvatar::EvaluateAvatarFrom("", Starters), "chicken");
}

TEST(EnrichedPlayerProfile, CompletesOnlyWhatIsMissing) {
	// A blank name and an empty picture count as missing, while the given avatar_id has to
	// survive. Only the age is added to the metadata.
	EnrichedPlayerProfile source("acc", Starters);
	source.SetName(" ");
	source.SetRegion("BR");
	source.SetPictureUrl("");
	source.SetMetadata({{"avatar_id", "rat"}});
	const EnrichedPlayerProfile profile(source, Starters);
	EXPECT_EQ(profile.name(), RandomName::EvaluateNameFrom("acc"));
	EXPECT_EQ(profile.pictureUrl(), RandomAvatar::EvaluateAvatarFrom("acc", Starters));
	EXPECT_EQ(profile.GetAvatarId(), "rat");
	EXPECT_EQ(profile.metadata().At("avatar_character_age"), "1");

	EnrichedPlayerProfile copy = Clone(profile);
	// The order of the fields is part of the check. The text is compared only up to the picture,
	// whose value is derived.
	EXPECT_TRUE(ToJson(copy).starts_with(R"({"metadata":{"avatar_id":"rat","avatar_character_age":"1"},"Name":")" +
		profile.name() + R"(","AccountID":"acc","Region":"BR","PictureURL":")"));
	// Emptying the copy's metadata must leave the profile it was cloned from as it was.
	copy.SetMetadata({});
	EXPECT_EQ(profile.GetAvatarId(), "rat");

	const auto shown = std::make_shared<EnrichedPlayerProfile>(profile);
	// A profile of the right account comes back as the same object, not as an equal copy.
	EXPECT_EQ(PlayerProfileHelper::ValidProfile("acc", shown, Starters), shown);
	EXPECT_EQ(PlayerProfileHelper::ValidProfile("other", shown, Starters)->accountId(), "other");
	EXPECT_EQ(PlayerProfileHelper::ValidProfile("other", nullptr, Starters)->accountId(), "other");
	// The index counts from 0 and the key from 1, so 4 gives party_member_5. Index 5 is past the
	// last place and gives a null pointer, which is why the first check compares text and the
	// second the pointer.
	EXPECT_STREQ(PlayerProfileMetadataKeys::GetPartyMemberIndexKey(4), "party_member_5_character_id");
	EXPECT_EQ(PlayerProfileMetadataKeys::GetPartyMemberIndexKey(5), nullptr);
}

TEST(PlayerProfileExtensions, ShowAChickenForWhoNamesNoAvatar) {
	struct NoIcon : Owned, IAsyncSpriteProvider {
		Sprite fallback() const override { return {}; }
		IEventBinder<Sprite>& binder() const override { return icon; }
		Task<> UntilIsLoaded(CancellationToken) override { co_return; }
		// Mutable because binder() is const and yet hands out a reference that can be changed.
		mutable BindableEvent<Sprite> icon;
	};
	struct Icons : IIconsCacheProvider {
		std::shared_ptr<IAsyncSpriteProvider> GetCharacterIcon(const std::string& id, CharacterAge age) override {
			asked = id + " " + NameOf(age);
			return Make<NoIcon>();
		}
		std::string asked;
	} icons;
	CharacterRepository characters;
	const auto rat = std::make_shared<CharacterInformation>();
	rat->rarity = Rarity::Epic;
	characters.characters.Set("rat", rat);

	// An unknown species is still asked for by its id, but counts as not found and gets the
	// default frame. An age that is no number discards the whole avatar, so "baby" leads to the
	// chicken and not to a young rat. The chicken counts as found although this repository lacks
	// it.
	struct Case {
		IPlayerProfile::Metadata metadata;
		const char* asked;
		Color frame;
		bool found;
	};
	const Case cases[] = {
		{{{"avatar_id", "rat"}, {"avatar_character_age", "2"}}, "rat Adult", ToColor(Rarity::Epic), true},
		{{{"avatar_id", "gone"}, {"avatar_character_age", "1"}}, "gone Baby", Colors::DefaultFrameColor, false},
		{{{"avatar_id", "rat"}, {"avatar_character_age", "baby"}}, "chicken Baby", Colors::DefaultFrameColor, true},
		{{}, "chicken Baby", Colors::DefaultFrameColor, true},
	};
	EnrichedPlayerProfile profile;
	for (const Case& each : cases) {
		profile.SetMetadata(each.metadata);
		const ProfileAvatar avatar = PlayerProfileExtensions::GetAvatar(&profile, characters, &icons);
		EXPECT_EQ(icons.asked, each.asked);
		EXPECT_EQ(avatar.frameColor, each.frame);
		EXPECT_EQ(avatar.found, each.found);
	}
	EXPECT_FALSE(PlayerProfileExtensions::GetAvatar(nullptr, characters, &icons).sprite);
	// The profile still has the empty metadata of the last case, which was found there; here only
	// the missing icon provider makes the difference.
	EXPECT_FALSE(PlayerProfileExtensions::GetAvatar(&profile, characters, nullptr).found);
}
