#include "play/tour/Tour.h"

#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "kit/TestDevice.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/events/BoundHandlers.h"
#include "velmora/engine/tasks/TaskRun.h"
#include "velmora/engine/ui/Rectangle.h"

#include <gtest/gtest.h>

void PrintTo(const TourStop& stop, std::ostream* out) { *out << stop.name; }

namespace {

constexpr double AnimationTime = 1; // seconds in which a screen comes to rest

// What analytics calls the popups, after "openPopup_". Dashboards rely on these names: a new popup adds its own here,
// and a renamed class keeps its old one.
const std::set<std::string> analyticsNames{"AdvancedPartyManagementPopupViewController",
	"AfkDetailsPopupViewController", "AfkRewardsPopupViewController", "AutoSwapPartyManagementPopupViewController",
	"BreedingViewController", "CampaignMapPopupViewController", "CharacterDetailsPopupViewController",
	"CharacterEvolutionPopupViewController", "CharacterPresenterViewController",
	"CharacterUpgradeEvolutionMenuPopupViewController", "ContextualDefeatPopupViewController",
	"DexLeaderboardPopupViewController", "DexPopupViewController", "DexScoreSystemPopupViewController",
	"DialoguePopupViewController", "DungeonDefeatPopupViewController", "DungeonListViewController",
	"DungeonVictoryPopupViewController", "EquipmentDetailsPopupViewController", "EquipmentUpgradePopupViewController",
	"EvolutionGuidePopupViewController", "FeatureUnlockFtuePopupViewController",
	"FeaturesUnlockPreviewPopupViewController", "InteractionPromptPopupViewController",
	"ItemDetailsPopupViewController", "LevelSelectPopupViewController", "OfferPopupViewController",
	"OptionsPopupViewController", "OutOfResourcesPopupViewController", "PartyDefeatedPopupViewController",
	"PartyManagementPopupViewController", "PartySelectionPopupViewController", "PlayerProfileEditorPopupViewController",
	"PurchaseConfirmationPopupViewController", "PurchaseContentPopupViewController",
	"PurchaseSuccessPopupViewController", "QuestsPopupViewController", "RankUpPopupViewController",
	"RateUsPopupViewController", "RosterPopupViewController", "SellEquipmentPopupViewController",
	"SettingsPopupViewController", "SkillUnlockPopupViewController", "SkillUpPopupViewController",
	"SmartGemsPopupViewController", "SmartOORPopupViewController", "StageLeaderboardPopupViewController",
	"StorePopupViewController", "StorePopupViewControllerV2", "TotalStatsPopupViewController",
	"TraitAffinityPopupViewController"};

class Tour : public testing::TestWithParam<TourStop> {
protected:
	void Start(const std::string& language = "en") {
		player.device().language = language;
		player.Start(stop.save, stop.prepare);
		if (stop.save == PreparedSave::Nothing) return;
		// Without battles, nothing but the tour opens popups and makes objects.
		player.Get<IGameplayWriter>().SetInfiniteWalkingEnabled(true);
		if (canBeOpened()) ClosePopups();
	}

	bool canBeOpened() const { return stop.open || !stop.tap.empty(); }

	void BeginOpening() {
		if (stop.open) stop.open(player);
		if (!stop.tap.empty()) player.Tap(stop.tap);
	}

	void Open() {
		BeginOpening();
		player.WaitFor(stop.shows);
		player.Wait(AnimationTime);
		const auto popups = player.Get<PopupFactory>().popupStack();
		if (const auto popup = popups ? popups->topPopup() : nullptr)
			EXPECT_TRUE(analyticsNames.contains(popup->popupName()))
				<< popup->popupName()
				<< " is no name that analytics knows. If the popup is new, add it to analyticsNames.";
	}

	void Close() {
		if (stop.close)
			stop.close(player);
		else
			ClosePopups();
		player.WaitUntilGone(stop.shows);
	}

	void ClosePopups() {
		const auto stack = player.Get<PopupFactory>().popupStack();
		if (!stack) return;
		player.WaitUntil("the end of all popups", [&] {
			if (stack->hasActivePopups()) stack->CloseAllPopups();
			return !stack->hasActivePopups() && !player.Sees("PopupContainerView");
		});
	}

	void Picture(const std::string& suffix) {
		if (stop.pose) stop.pose(player);
		if (stop.pose) player.Wait(AnimationTime);
		player.Picture(stop.name + suffix);
	}

	void PictureInWindow(const std::string& suffix, int width, int height) {
		const ScopeExit restore([this] { player.ResizeWindow(1080, 1920); });
		player.ResizeWindow(width, height);
		player.Wait(AnimationTime);
		player.Picture(stop.name + suffix);
	}

	const TourStop& stop = GetParam();
	TestPlayer player{TestPlayer::Closed()};
};

std::map<std::string, int> CountLiving() {
	return {{"objects", Owned::liveCount()}, {"tasks", TaskRun::liveTasks()}, {"handlers", BoundHandlerCount()}};
}

} // namespace

TEST_P(Tour, ShowsInEnglishAndSurvivesARestart) {
	Start();
	Open();
	Picture("");
	if (stop.isMain) {
		PictureInWindow("-tall", 1080, 2400);
		PictureInWindow("-wide", 1920, 1200);
	}
	player.Restart();
}

TEST_P(Tour, ShowsInPortuguese) {
	Start("pt");
	Open();
	Picture("-pt");
}

TEST_P(Tour, LeavesNothingBehindHoweverItIsClosed) {
	if (!canBeOpened() || !stop.isRepeatable) return;
	Start();
	for (int frames = 0; frames < 3 && !stop.close; ++frames) {
		SCOPED_TRACE("closed while it loads");
		BeginOpening();
		player.Step(frames);
		Close();
	}
	if (!stop.tap.empty() && !stop.close) {
		SCOPED_TRACE("tapped twice");
		if (stop.open) stop.open(player);
		const Vector2 place = player.WaitFor(stop.tap).transform().rectangle()->screenArea().middle();
		player.Tap(stop.tap);
		player.TapAt(place);
		player.Wait(AnimationTime);
		Close();
	}

	// Pools fill and the game goes on, so counts may rise. What leaks rises with every single visit.
	constexpr int MostVisits = 6;
	auto rising = CountLiving();
	for (int visit = 0; visit < MostVisits && !rising.empty(); ++visit) {
		Open();
		Close();
		player.Wait(AnimationTime);
		const auto living = CountLiving();
		std::erase_if(rising, [&](const auto& count) { return living.at(count.first) <= count.second; });
		for (auto& [kind, count] : rising) count = living.at(kind);
	}
	for (const auto& [kind, count] : rising) ADD_FAILURE() << "Every visit leaves " << kind << " behind";
}

INSTANTIATE_TEST_SUITE_P(
	Screens, Tour, testing::ValuesIn(TourStops::all()), [](const auto& info) { return info.param.name; });
