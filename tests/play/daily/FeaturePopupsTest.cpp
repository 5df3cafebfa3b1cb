#include "game/features/FeatureUnlockRepository.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/save/storages/FeaturesUnlockStorage.h"
#include "kit/ScreenQuery.h"
#include "play/QuietPlay.h"

using FeaturePopups = QuietPlay;

TEST_F(FeaturePopups, AWaitingRewardComesFirstAndALockedFeatureOpensInPlace) {
	Start([](SaveBuilder& save) {
		for (const FeatureType type : {FeatureType::Breeding, FeatureType::Map})
			save.Load<FeaturesUnlockStorage>().collectedRewards.Remove(type);
	});
	auto& features = player.Get<FeaturesUnlockService>();
	features.LockFeature(FeatureType::Map);
	popups().CreateFeaturesUnlockPreview();
	EXPECT_EQ(player.TextOf("FeatureUnlockPreviewCell[0]/Title"), "Nest");
	player.WaitFor("FeatureUnlockPreviewCell[1]/Go");
	player.Wait(1);
	player.Picture("FeaturePreviewMixed");

	const std::int64_t before = gems();
	player.Tap("FeatureUnlockPreviewCell[0]/Collect");
	EXPECT_TRUE(player.Sees("FeatureUnlockPreviewCell[0]/Check"));
	features.UnlockFeature(FeatureType::Map);
	EXPECT_TRUE(player.Sees("FeatureUnlockPreviewCell[1]/Collect"));
	player.Back();
	ExpectRewardsToLand();
	EXPECT_EQ(gems(), before + 10);
}

TEST_F(FeaturePopups, TheIconFliesToItsButtonOnceHoweverOftenThePlayerTaps) {
	Start();
	const auto popup = popups().CreateFeatureUnlockFtuePopup(
		player.Get<FeatureUnlockRepository>().Find(FeatureType::Breeding));
	const Ref<Object> icon = &player.WaitFor("FeatureIcon");
	player.Wait(1);
	for (int tap = 0; tap < 3; ++tap) {
		player.TapAt({540, 900});
		player.Wait(0.15);
	}
	player.WaitUntil("the close", [&] { return popup->closed(); }, 0.8);
	const Vector3 tab = player.WaitFor("MenuTabView/Breed").transform().worldPosition();
	EXPECT_NEAR(icon->transform().worldPosition().x, tab.x, 60);
	EXPECT_NEAR(icon->transform().worldPosition().y, tab.y, 120);
	player.WaitUntil("the end", [&] { return popup->dismissed(); });
}
