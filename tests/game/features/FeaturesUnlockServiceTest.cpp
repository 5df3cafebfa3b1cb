#include "game/features/FeaturesUnlockService.h"
#include "game/features/FeatureUnlockInformation.h"
#include "game/features/IFeaturesUnlockClient.h"
#include "game/features/IFeaturesUnlockReader.h"
#include "game/features/IUIStateReader.h"
#include "game/features/UIStateCache.h"
#include "game/player/IPlayerCacheWriter.h"
#include "game/requests/BaseResponse.h"
#include "game/rewards/RewarderService.h"
#include "game/rules/MenuTabType.h"
#include "game/rules/RewardSource.h"
#include "game/wallet/ItemType.h"
#include "kit/GameServicesFixture.h"
#include "velmora/base/events/BindToken.h"

#include <gtest/gtest.h>

using FeaturesUnlockServiceTest = GameServicesFixture;

TEST_F(FeaturesUnlockServiceTest, ReachingItsStageOpensAFeatureAndItsTabForGood) {
	const auto isTabOpen = [&] { return Get<IUIStateReader>().GetAvailabilityBinder(MenuTabType::Breed).value(); };
	EXPECT_FALSE(isTabOpen());
	EXPECT_FALSE(Get<IUIStateReader>().crittersRemovalEnabled().value());

	FeaturesUnlockService& service = Get<FeaturesUnlockService>();
	std::string opened;
	service.onFeatureUnlockedBinder().Bind(
		[&](const FeatureUnlock& unlock) { opened += NameOf(unlock.featureType) + " "; });
	Get<IPlayerCacheWriter>().SetHighestAchievedStage(service.GetUnlockAreaIndexForFeature(FeatureType::Breeding));
	EXPECT_FALSE(service.ForceUnlockFeature(FeatureType::Breeding, "again"));
	EXPECT_FALSE(service.UnlockFeature(FeatureType::Undefined));
	EXPECT_EQ(opened, "CritterDex Breeding ");
	Reopen();
	EXPECT_TRUE(isTabOpen());
	EXPECT_TRUE(Get<FeaturesUnlockService>().LockFeature(FeatureType::Breeding));
	EXPECT_FALSE(isTabOpen());
}

TEST_F(FeaturesUnlockServiceTest, ARewardIsPaidOnce) {
	const auto collect = [&] { return Get<FeaturesUnlockService>().CollectFeatureReward(FeatureType::Map); };
	EXPECT_FALSE(collect());
	Get<FeaturesUnlockService>().UnlockFeature(FeatureType::Map);
	const std::int64_t before = Amount(ItemType::HardCurrency);
	Get<IRewarderService>().ApplyRewardPack(collect().get(), RewardSource::FeatureUnlock);
	Reopen();
	EXPECT_GT(Amount(ItemType::HardCurrency), before);
	EXPECT_FALSE(collect());
	EXPECT_EQ(
		Get<IFeaturesUnlockClient>().CollectFeatureReward(FeatureType::Map, {}).result().code, AnswerCode::Refused);
}

TEST(UIStateCacheTest, TheWorldIsDrawnAgainWhenTheLastPopupLetsGo) {
	const auto state = Make<UIStateCache>();
	const Token first = state->DisableGameplayRendering();
	const Token second = state->DisableGameplayRendering();
	first->Dispose();
	first->Dispose();
	EXPECT_EQ(state->gameplayRenderingDisabledCount().value(), 1);
	second->Dispose();
	EXPECT_EQ(state->gameplayRenderingDisabledCount().value(), 0);
}
