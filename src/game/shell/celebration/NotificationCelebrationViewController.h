#pragma once

#include "game/badges/BadgeInformation.h"
#include "game/rules/RewardSource.h"
#include "game/shell/celebration/NotificationCelebrationView.h"
#include "game/ui/cells/AdvancedImageCellData.h"
#include "game/ui/controllers/ViewController.h"

#include <deque>

namespace critters {

class BadgeRepository;
class DailyQuestsService;
class DexService;
class IDexReader;
class IGameplayReader;
class IQuestsReader;
class IUIStateReader;
class RewardPack;
struct BadgeAchievement;
struct QuestProgress;
struct QuestsRepository;

// Shows a banner for each completed badge tier and daily quest, and for rewards that the player had left, one at a
// time, from a first-in, first-out queue. They lie below "Boss!", but over "Ring" and other buttons. So they wait for
// an ordinary battle that no popup has covered and no tap touched for some seconds; the hands of tutorials are popups
// too. A tap on the banner opens the screen where the reward can be collected.
class NotificationCelebrationViewController final : public ViewController<NotificationCelebrationView> {
public:
	explicit NotificationCelebrationViewController(ViewControllerContext& context);

	void QueueBadgeCelebration(const std::string& badgeId, BadgeTier tier);
	void ClearQueue();
	// Slides the current banner out now.
	void SkipCurrentCelebration();
	// True from the moment a notification leaves the queue until its banner has disappeared.
	bool isAnimating() const { return animating; }
	std::size_t queuedNotificationsCount() const { return notificationQueue.size(); }

private:
	using Notification = NotificationCelebrationView::Notification;

	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnBadgeAchieved(const BadgeAchievement& achievement);
	void OnQuestUpdated(const std::shared_ptr<QuestProgress>& progress);
	void OnLeftRewardsApplied(const std::shared_ptr<RewardPack>& rewards);
	void OnBannerClicked(const Notification& notification);
	void Enqueue(Notification notification);
	void HoldLastCalm();
	Task<> CelebrateInCalm();
	void CelebrateNext();
	Task<> WithdrawWhenCovered(Notification notification);
	bool isCovered() const;
	bool isSpecialBattle() const;
	bool IsOutdated(const Notification& notification) const;
	Task<> Celebrate(Notification notification);
	Task<> ShowIcon(Notification notification);
	Task<> ShowTierEmblem(Notification notification);
	std::vector<AdvancedImageCellData> RewardCellsOf(const RewardPack& pack, RewardSource source);

	DexService& dexService = Inject();
	const BadgeRepository& badgeRepository = Inject();
	DailyQuestsService& questsService = Inject();
	const QuestsRepository& questsRepository = Inject();
	const IDexReader& dexCache = Inject();
	const IQuestsReader& questsCache = Inject();
	IUIStateReader& uiStateCache = Inject();
	const IGameplayReader& gameplayCache = Inject();
	std::deque<Notification> notificationQueue;
	bool animating = false;
	double calm = 0; // seconds since the last popup or tap
};

} // namespace critters
