/*
 * Follows profile data through edits, the saved caches and the migration of metadata. The cache
 * tests write through the service interfaces, reopen the game and read again, which shows what was
 * kept and for how long.
 */
#include "game/profiles/IPlayerProfileReader.h"
#include "game/profiles/IPlayerProfileWriter.h"
#include "game/profiles/IPlayerProfilesReader.h"
#include "game/profiles/IPlayerProfilesWriter.h"
#include "game/profiles/service/IPlayerProfileClient.h"
#include "game/profiles/service/MetadataPatch.h"
#include "game/save/storages/PlayerProfilesStorage.h"
#include "kit/GameServicesFixture.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/platform/profiles/IPlayerProfile.h"
#include "velmora/platform/profiles/PlayerProfileFields.h"

#include <gtest/gtest.h>

namespace {

// Migrate replaces the metadata as a whole, so gold disappears and only coins is left for Apply to
// add the version to.
class RenameCoins : public MetadataPatch {
public:
	std::int32_t fromVersion() const override { return 0; }
	std::int32_t toVersion() const override { return 1; }

protected:
	void Migrate(IPlayerProfile& profile) const override {
		profile.SetMetadata({{"coins", profile.metadata().At("gold")}});
	}
};

using ProfileCachesTest = GameServicesFixture;

} // namespace

TEST_F(ProfileCachesTest, OnlyRealChangesOfTheMetadataCountAsEdits) {
	IPlayerProfileWriter& profile = Get<IPlayerProfileWriter>();
	int edits = 0;
	profile.onProfileChanged().Bind([&edits] { ++edits; });
	profile.SetMetadataBatch({{"a", "1"}, {"b", "2"}});
	// Writing the value that is already there and removing a key that is not are no edits, so the
	// batch remains the only one.
	profile.SetMetadata("a", "1");
	profile.RemoveMetadata("c");
	EXPECT_EQ(edits, 1);
	profile.SetCache(profile);
	Reopen();
	EXPECT_EQ(Get<IPlayerProfileReader>().metadata().ValueOr("b", ""), "2");
}

TEST_F(ProfileCachesTest, OtherPlayersStayFreshForTheirTimeToLive) {
	IPlayerProfilesWriter& profiles = Get<IPlayerProfilesWriter>();
	profiles.SetCache("me", {"chicken"}, {});
	// The player's own id, given to SetCache, is not kept among the others, so "me" is still
	// missing afterwards.
	profiles.Set({{"me", std::make_shared<PlayerProfileFields>()}, {"rival", std::make_shared<PlayerProfileFields>()}});
	const DateTime expiry = clock.now.AddHours(1);
	EXPECT_EQ(profiles.GetMissingAndOutdated({"me", "rival"}, expiry), std::vector<std::string>{"me"});
	// At the expiry itself the rival is still fresh; the smallest step beyond it makes the entry
	// outdated.
	EXPECT_EQ(profiles.GetMissingAndOutdated({"rival"}, expiry + TimeSpan(1)).size(), 1u);

	Get<IPlayerProfileClient>().StoreCache(profiles.cachedProfiles());
	// The hour runs on while the game is closed: after 3599 seconds the entry is still there, and
	// 2 more bring it to 3601, past the 3600 it may live.
	Reopen(3599);
	EXPECT_EQ(Get<IPlayerProfilesReader>().cachedProfiles().size(), 1u);
	Reopen(2);
	EXPECT_TRUE(Get<IPlayerProfilesReader>().cachedProfiles().empty());
}

TEST_F(ProfileCachesTest, APatchRunsOnlyOnItsVersion) {
	PlayerProfileFields profile;
	profile.SetMetadata({{"gold", "5"}});
	// Metadata without a version counts as version 0. The first run leaves version 1 behind, which
	// the second one no longer matches.
	EXPECT_TRUE(RenameCoins().Apply(profile));
	EXPECT_FALSE(RenameCoins().Apply(profile));
	EXPECT_EQ(ToJson(profile.metadata()), R"({"coins":"5","metadata_version":"1"})");
}
