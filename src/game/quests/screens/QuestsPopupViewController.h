#pragma once

#include "game/quests/QuestData.h"
#include "game/quests/screens/QuestsPopupView.h"
#include "game/rewards/IRewarder.h"
#include "game/ui/popups/AnimatedPopupViewController.h"
#include "velmora/base/collections/OrderedMap.h"

#include <deque>

namespace critters {

class DailyQuestsService;
class UINavigator;
struct QuestsRepository;

// Lists the daily quests, shows their progress, and collects their rewards one by one or all at once. Rewards that are
// collected together fly to the wallet one after another. When the popup closes, the remaining ones start at once.
class QuestsPopupViewController final : public AnimatedPopupViewController<QuestsPopupView> {
public:
	NAMED(QuestsPopupViewController);
	explicit QuestsPopupViewController(ViewControllerContext& context);

private:
	// A reward that has been paid into the save but is not animated yet.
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

} // namespace critters
