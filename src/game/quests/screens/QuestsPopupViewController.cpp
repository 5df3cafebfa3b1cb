/*
 * Connects the popup's widgets to the daily quests service. Loading binds the events and builds
 * the cells; later a progress event updates cells in place, and a refresh rebuilds them all.
 * Collecting asks the service first, and only a returned pack marks the cell and joins the queue
 * of flights. One loop launches that queue with pauses, and dismissal empties it without waiting.
 */
#include "game/quests/screens/QuestsPopupViewController.h"

#include "game/logging/AppLogger.h"
#include "game/quests/DailyQuestsService.h"
#include "game/quests/QuestsRepository.h"
#include "game/rewards/RewardPack.h"
#include "game/rules/AppDateTime.h"
#include "game/shell/menu/UINavigator.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/rewards/RewardFlights.h"
#include "velmora/engine/tasks/Waits.h"

#include <algorithm>

namespace critters {

namespace {

// In seconds.
constexpr double TimeBetweenFlights = 0.2;
constexpr double CountdownStep = 1;

// A cell shows one reward only.
const Reward& ShownReward(const RewardPack& pack) { return *pack.list().at(0); }

} // namespace

QuestsPopupViewController::QuestsPopupViewController(ViewControllerContext& context)
	: AnimatedPopupViewController(context) {}

Task<> QuestsPopupViewController::OnLoadComplete(CancellationToken) {
	using Self = QuestsPopupViewController;
	// The final cell lasts as long as the view, so it is bound once here. The other cells are
	// recreated on a refresh and are bound in AddQuestCell.
	disposables.Add({view->closeButton->clicked().Bind(this, &Self::Close),
		view->collectAllButton->clicked().Bind(this, &Self::CollectAllQuests),
		view->finalQuestCellView->onCollect().Bind(this, &Self::CollectFinalQuest),
		dailyQuestsService.onQuestUpdated().Bind(this, &Self::OnQuestUpdated),
		dailyQuestsService.notifyQuestsRefreshed().Bind(this, &Self::SetupQuests)});
	SetupQuests();
	co_return;
}

// LaunchFlights waits with the dispose token and may not get to the remaining flights after
// closing, so they are launched here.
void QuestsPopupViewController::OnDismiss() {
	while (!waitingFlights.empty()) LaunchNextFlight();
}

void QuestsPopupViewController::SetupQuests() {
	if (closed()) return;
	view->questCellParent->Clear();
	// Emptied together with the cells, so that a later progress event cannot reach a cell from
	// before the rebuild.
	questCellViews = {};
	const DailyQuestsService::Quests quests = dailyQuestsService.GetOnGoingQuests();
	for (const auto& [quest, progress] : quests) AddQuestCell(quest, *progress);

	const Reward& reward = ShownReward(*questsRepository.dailyQuestsConfig.completionRewards);
	// The final quest's score is the number of completed quests and its target is the number of
	// all: with 2 of 3 completed it shows "2/3".
	view->finalQuestCellView->UpdateCell("all_quests_complete_label",
		iconCacheProvider().GetItemIcon(reward.ParseAsItemType(), reward.rewardAmount), reward.rewardAmount,
		CountCompletedQuests(), std::ssize(quests), QuestCellView::ScoreType::Numeric,
		dailyQuestsService.finalQuestRewardCollected(), false);
	RefreshCollectAllButton();
	// The countdown has no end of its own and this method can run again, so the new loop gets a
	// replaced token instead of running beside the old one.
	UpdateRefreshTimer(refreshTimer.Replace({disposeToken()})).Forget();
}

void QuestsPopupViewController::AddQuestCell(const QuestData& quest, const QuestProgress& progress) {
	using enum QuestCellView::ScoreType;
	auto* cell = view->questCellViewTemplate.Instantiate(view->questCellParent.get()).Find<QuestCellView>();
	const Reward& reward = ShownReward(*quest.rewardPack);
	cell->UpdateCell(quest.description, iconCacheProvider().GetItemIcon(reward.ParseAsItemType(), reward.rewardAmount),
		reward.rewardAmount, progress.score, quest.targetScore, quest.type == QuestType::PlayTime ? Time : Numeric,
		progress.isCollected, uiNavigator.HasNavigation(quest));
	// Both handlers capture by value. The quest parameter refers into a local list of SetupQuests,
	// which is gone by the time a button is clicked.
	cell->onCollect().Bind(this, [this, id = quest.id()] { CollectQuest(id); });
	cell->onGo().Bind(this, [this, quest] {
		Close();
		uiNavigator.Navigate(quest);
	});
	questCellViews.Set(quest.id(), cell);
}

void QuestsPopupViewController::OnQuestUpdated(const std::shared_ptr<QuestProgress>& progress) {
	// A collected quest is skipped because UpdateProgress would bring back its collect region. The
	// final cell is guarded below for the same reason.
	if (closed() || progress->isCollected) return;
	if (const auto* cell = questCellViews.Find(progress->questId)) (*cell)->UpdateProgress(progress->score);
	if (!dailyQuestsService.finalQuestRewardCollected())
		view->finalQuestCellView->UpdateProgress(CountCompletedQuests());
	RefreshCollectAllButton();
}

// Counts by score and not by collection, so collecting a reward does not lower the number. Scores
// of 5/5, 2/5 and 1/1 give 2.
std::int64_t QuestsPopupViewController::CountCompletedQuests() const {
	return std::ranges::count_if(dailyQuestsService.GetOnGoingQuests(),
		[](const auto& quest) { return quest.second->score >= quest.first.targetScore; });
}

void QuestsPopupViewController::RefreshCollectAllButton() {
	view->SetCollectAllButtonInteractable(dailyQuestsService.hasClaimableQuests());
}

Task<> QuestsPopupViewController::UpdateRefreshTimer(CancellationToken cancellation) {
	for (;;) {
		const TimeSpan left = dailyQuestsService.nextRefreshTime() - AppDateTime::UtcNow();
		// Between the refresh time and the rebuild the difference is negative, and zero is shown
		// instead.
		view->SetRefreshTimeText("time_left_label", std::max(left, TimeSpan()));
		co_await Delay(CountdownStep, cancellation);
	}
}

void QuestsPopupViewController::CollectQuest(QuestId questId) {
	const auto pack = dailyQuestsService.TryCollectQuest(questId);
	if (!pack) return AppLogger::Error("Failed to collect quest reward for quest " + questId.ToText());
	ShowCollected(*questCellViews.At(questId), pack, true);
}

void QuestsPopupViewController::CollectFinalQuest() {
	const auto pack = dailyQuestsService.TryCollectFinalQuest();
	if (!pack) return AppLogger::Error("Failed to collect final quest reward");
	ShowCollected(*view->finalQuestCellView, pack, false);
}

void QuestsPopupViewController::CollectAllQuests() {
	const DailyQuestsService::Quests quests = dailyQuestsService.GetOnGoingQuests();
	for (const auto& [quest, progress] : quests) {
		if (progress->score >= quest.targetScore && !progress->isCollected) CollectQuest(quest.id());
	}
	// Checked after the loop, so that quests collected just now can count. A single unfinished
	// quest keeps the final reward back.
	const bool areAllCollected = std::ranges::all_of(
		quests, [](const auto& quest) { return quest.second->isCollected; });
	if (areAllCollected && !dailyQuestsService.finalQuestRewardCollected()) CollectFinalQuest();
}

void QuestsPopupViewController::ShowCollected(
	QuestCellView& cell, std::shared_ptr<RewardPack> pack, bool forceShowWallet) {
	cell.SetCollectedState();
	cell.PlayCollectAnimation();
	RefreshCollectAllButton();
	// The start position is read now, because a refresh may remove the cell before its flight is
	// launched.
	waitingFlights.push_back(
		{std::move(pack), RewardFlights::Scattered(cell.trailOrigin().transform().worldPosition(), forceShowWallet)});
	// A running loop also picks up new entries. A second one would launch flights in between and
	// break the spacing.
	if (!isLaunching) LaunchFlights().Forget();
}

Task<> QuestsPopupViewController::LaunchFlights() {
	isLaunching = true;
	while (!waitingFlights.empty()) {
		LaunchNextFlight();
		// Four rewards collected together leave at about 0, 0.2, 0.4 and 0.6 seconds. The pause
		// also follows the last flight, so a reward collected right after it still keeps its
		// distance.
		co_await Delay(TimeBetweenFlights, disposeToken());
	}
	isLaunching = false;
}

// The queue must not be empty, which both callers check. The entry is taken out before it is
// presented, so it cannot be launched twice.
void QuestsPopupViewController::LaunchNextFlight() {
	const Flight flight = std::move(waitingFlights.front());
	waitingFlights.pop_front();
	popupFactory.rewarder()->PresentAndApply(flight.pack, RewardSource::DailyQuest, flight.presentation);
}

} // namespace critters
