#pragma once

#include "base/collections/OrderedMap.h"
#include "game/quests/QuestData.h"
#include "game/quests/screens/QuestsPopupView.h"
#include "game/rewards/IRewarder.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

#include <deque>

class DailyQuestsService;
class UINavigator;
struct QuestsRepository;

// Lists the daily quests, follows their progress, and collects them one by one or all at once. Rewards that were
// collected together fly one after another; those that still wait when the popup goes leave at once.
class QuestsPopupViewController final : public AnimatedPopupViewController<QuestsPopupView> {
public:
	explicit QuestsPopupViewController(ViewControllerContext& context);

private:
	// A reward that is in the save and has yet to reach the wallet.
	struct Flight {
		std::shared_ptr<RewardPack> pack;
		RewardPresentation presentation;
	};

	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnDismiss() override;

	void SetupQuests();
	void AddQuestCell(const QuestData& quest, const QuestProgress& progress);
	void OnQuestUpdated(const std::shared_ptr<QuestProgress>& progress);
	std::int64_t CountCompletedQuests() const;
	void RefreshCollectAllButton();
	Task<> UpdateRefreshTimer(CancellationToken cancellation);

	void CollectQuest(QuestId questId);
	void CollectFinalQuest();
	void CollectAllQuests();
	void ShowCollected(QuestCellView& cell, std::shared_ptr<RewardPack> pack, bool forceShowWallet);
	Task<> LaunchFlights();
	void LaunchNextFlight();

	const QuestsRepository& questsRepository = Inject();
	DailyQuestsService& dailyQuestsService = Inject();
	UINavigator& uiNavigator = Inject();
	OrderedMap<QuestId, Ref<QuestCellView>> questCellViews;
	std::deque<Flight> waitingFlights;
	bool isLaunching = false;
	CancellationSource refreshTimer;
};
