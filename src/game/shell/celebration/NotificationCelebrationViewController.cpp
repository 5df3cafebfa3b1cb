/*
 * Collects badges, claimable quests and leftover rewards in a queue and shows them one at a time
 * as banners. A loop measures on each frame how long the player has been undisturbed and, once
 * CalmTime is reached, drops outdated entries and starts the next one. Celebrate loads the icons,
 * fills the view and plays it, while WithdrawWhenCovered watches for popups and special battles.
 * The animating flag ties these together: it is set before loading begins, and each way a banner
 * can end must clear it, or the queue would stand still.
 */
#include "game/shell/celebration/NotificationCelebrationViewController.h"

#include "game/badges/BadgeDexEntry.h"
#include "game/badges/BadgeNotificationData.h"
#include "game/badges/BadgeRepository.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/critters/CharacterInstance.h"
#include "game/dex/DexService.h"
#include "game/dex/IDexReader.h"
#include "game/events/INotificationData.h"
#include "game/features/IUIStateReader.h"
#include "game/logging/AppLogger.h"
#include "game/quests/DailyQuestsService.h"
#include "game/quests/IQuestsReader.h"
#include "game/quests/LeftRewardsNotificationData.h"
#include "game/quests/QuestData.h"
#include "game/quests/QuestNotificationData.h"
#include "game/quests/QuestsRepository.h"
#include "game/rewards/Reward.h"
#include "game/rewards/RewardPack.h"
#include "game/ui/cells/LootCellData.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "game/wallet/AmountText.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/tasks/TaskGroups.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/engine/ui/CustomEventSystem.h"
#include "velmora/engine/ui/Input.h"

namespace critters {

namespace {

// In seconds.
// After a start, a popup or a tap, players reach at once for the buttons that a banner covers.
constexpr double CalmTime = 5;
constexpr double LastCalmTime = 0.5; // what is celebrated may also open a popup
// A banner that is covered before it has been up this long returns to the queue.
constexpr double ReadingTime = 2;

} // namespace

NotificationCelebrationViewController::NotificationCelebrationViewController(ViewControllerContext& context)
	: ViewController(context) {}

Task<> NotificationCelebrationViewController::OnLoadComplete(CancellationToken) {
	using Self = NotificationCelebrationViewController;
	// Three of these subscriptions fill the queue, and the last one reacts to a tap on the banner.
	disposables.Add({dexService.onBadgeAchieved().Bind(this, &Self::OnBadgeAchieved),
		questsService.onQuestUpdated().Bind(this, &Self::OnQuestUpdated),
		questsService.onLeftRewardsApplied().Bind(this, &Self::OnLeftRewardsApplied),
		view->onBannerClicked.Bind(this, &Self::OnBannerClicked)});
	// Started without being awaited, because the loop has no normal end and would keep this task
	// from completing.
	CelebrateInCalm().Forget();
	co_return;
}

void NotificationCelebrationViewController::OnBadgeAchieved(const BadgeAchievement& achievement) {
	const BadgeTierInfo* tierInfo = achievement.badge->GetTier(achievement.tierIndex);
	// A tier index without data gives None, and the badge is still celebrated.
	const BadgeTier tier = tierInfo ? tierInfo->tier : BadgeTier::None;
	AppLogger::Debug(
		Format("[NotificationCelebration] Badge '{0}' tier {1} (index {2}) queued for celebration. Icon: {3}",
			achievement.badge->id, tier, achievement.tierIndex, GetSprite(tier).value_or(AtlasSprite()).sprite));
	Enqueue(std::make_shared<BadgeNotificationData>(achievement.badge, tier));
}

void NotificationCelebrationViewController::OnQuestUpdated(const std::shared_ptr<QuestProgress>& progress) {
	// Updates also arrive for quests that are still in progress, and only a claimable one earns a
	// banner.
	if (!uiStateCache.questsEnabled().value() || !questsService.IsQuestClaimable(progress->questId)) return;
	const auto quest = questsRepository.questMap.ValueOr(progress->questId, nullptr);
	if (!quest) return;
	AppLogger::Debug(Format("[NotificationCelebration] Quest queued for celebration: {0}", progress->questId.ToText()));
	Enqueue(std::make_shared<QuestNotificationData>(quest));
}

void NotificationCelebrationViewController::OnLeftRewardsApplied(const std::shared_ptr<RewardPack>& rewards) {
	Enqueue(std::make_shared<LeftRewardsNotificationData>(rewards));
}

// Queues a banner by badge id, without an achievement event. It waits for a calm moment like the
// others. An unknown id is logged and queues nothing.
void NotificationCelebrationViewController::QueueBadgeCelebration(const std::string& badgeId, BadgeTier tier) {
	const auto badge = badgeRepository.Find(badgeId);
	if (!badge) return AppLogger::Error("Badge not found for manual celebration: " + badgeId);
	AppLogger::Debug(Format("Manual badge celebration queued: {0} tier {1}", badgeId, tier));
	Enqueue(std::make_shared<BadgeNotificationData>(badge, tier));
}

// Affects only waiting notifications. A banner that is loading or showing has already left the
// queue and goes on.
void NotificationCelebrationViewController::ClearQueue() {
	notificationQueue.clear();
	AppLogger::Debug("Notification celebration queue cleared");
}

// While the icons are loading there is no banner to skip.
void NotificationCelebrationViewController::SkipCurrentCelebration() {
	// The dismissal discards the callback passed to PlayCelebration, so this one must clear
	// animating in its place. The active check matters because animating is already true while the
	// icons load.
	if (animating && viewObject()->isActiveLocally())
		view->DismissCelebration(WhileAlive(this, [this] { animating = false; }));
}

void NotificationCelebrationViewController::Enqueue(Notification notification) {
	notificationQueue.push_back(std::move(notification));
	HoldLastCalm();
}

// Lowers calm to at most 4.5, so at least half a second more must pass before a banner. A calm of
// 7 becomes 4.5, while a calm of 1 stays and still needs 4 seconds.
void NotificationCelebrationViewController::HoldLastCalm() { calm = std::min(calm, CalmTime - LastCalmTime); }

// Without a popup stack the screen counts as covered too, so no banner starts before the stack
// exists.
bool NotificationCelebrationViewController::isCovered() const {
	const auto& popups = popupFactory.popupStack();
	return !popups || popups->hasActivePopups() || isSpecialBattle();
}

// From the setup of a boss fight or a capture to that of the next ordinary battle.
bool NotificationCelebrationViewController::isSpecialBattle() const {
	const BattleType battle = gameplayCache.onBattleSetupBinder().value();
	return battle == BattleType::Boss || battle == BattleType::Capture;
}

Task<> NotificationCelebrationViewController::CelebrateInCalm() {
	while (true) {
		// The loop has no exit of its own; it ends when the dispose token cancels this wait.
		co_await NextFrame(disposeToken());
		const CustomEventSystem* events = CustomEventSystem::Instance();
		const bool isTouched = !Input::Current().steps().empty();
		// A touch or a cover starts the count again from 0, whereas the limit below only holds it
		// just short of the goal.
		calm = isCovered() || isTouched ? 0 : calm + Clock().frameTime;
		// Keeps calm below CalmTime while a banner is loading or showing, so CelebrateNext is not
		// called for a second one. Afterwards the next banner needs only the last half second,
		// unless a touch or a popup has reset the count.
		if (animating || !events || !events->isProcessing()) HoldLastCalm();
		if (calm >= CalmTime) CelebrateNext();
	}
}

void NotificationCelebrationViewController::CelebrateNext() {
	// Checked only now and not when queued, since rewards can be collected while a notification
	// waits. All outdated entries go at once, so the front one is fit to show.
	std::erase_if(notificationQueue, [this](const Notification& each) { return IsOutdated(each); });
	if (notificationQueue.empty()) return;
	const Notification notification = notificationQueue.front();
	notificationQueue.pop_front();
	// Set before Celebrate, which waits for icons over several frames. Otherwise the loop could
	// start another banner in the meantime.
	animating = true;
	AppLogger::Debug(Format("Notification celebration started: {0} ({1})", notification->id(), notification->type()));
	Celebrate(notification).Forget();
}

// Whether the reward has been collected, or the day of the quest is over, while the banner was waiting.
bool NotificationCelebrationViewController::IsOutdated(const Notification& notification) const {
	// Some come during the start, before it is known whether the player has any quests yet.
	if (notification->type() != NotificationType::Badge && !uiStateCache.questsEnabled().value()) return true;
	if (notification->type() == NotificationType::Quest) {
		// A quest that is no longer among today's progress counts as outdated, as does a collected
		// one.
		const auto progress = questsCache.GetDailyQuestsProgress().ValueOr(notification->id(), nullptr);
		return !progress || progress->isCollected;
	}
	const auto* badge = dynamic_cast<const BadgeNotificationData*>(notification.get());
	const auto entry = dexCache.badgeCacheData().ValueOr(notification->id(), nullptr);
	// A badge without an entry in the cache is kept. Notifications that are not badges fail the
	// cast above and are kept as well.
	return badge && entry && entry->IsTierRewardCollected(badge->tierIndex());
}

// A banner that the player had no time to read comes again.
Task<> NotificationCelebrationViewController::WithdrawWhenCovered(Notification notification) {
	double shown = 0;
	// Ends when the banner is over, by itself, by a tap or by a skip, or when something covers it.
	// Only the time on screen is counted, not the loading before it.
	for (; animating && !isCovered(); shown += Clock().frameTime) co_await NextFrame(disposeToken());
	if (!animating) co_return;
	// Hides the banner without calling its completion callback, so animating is cleared by hand
	// below.
	view->DismissCelebrationImmediately();
	// Covered after 1.2 seconds, the notification returns to the front and comes next; after 2.5
	// seconds it counts as read and is dropped. A returned one is tested by IsOutdated again
	// before it is shown.
	if (shown < ReadingTime) notificationQueue.push_front(notification);
	animating = false;
}

// What cannot be loaded is left out. The banner plays in any case, since the queue waits for its end.
Task<> NotificationCelebrationViewController::Celebrate(Notification notification) {
	try {
		if (const auto* badge = dynamic_cast<const BadgeNotificationData*>(notification.get())) {
			AppLogger::Debug(
				Format("[NotificationCelebration] Processing notification for badge '{0}' tier {1} (index {2})",
					badge->id(), badge->tier(), badge->tierIndex()));
		}
		// Must come before the icons and cells are set, because it clears those of the previous
		// notification.
		view->SetNotificationData(notification);
		// Loads both pictures at the same time and waits for both, so the banner does not slide in
		// with one still missing.
		co_await WhenAll({ShowIcon(notification), ShowTierEmblem(notification)});
		// For quests the reward row stays empty and hidden, as SetNotificationData left it.
		if (const auto pack = notification->rewardPack(); pack && notification->type() != NotificationType::Quest)
			view->SetRewardCells(RewardCellsOf(*pack, notification->source()));
	} catch (const std::exception&) {
		AppLogger::Exception(std::current_exception());
	}
	// Outside the try block, so a failed load still leads to a banner whose end clears animating.
	// WhileAlive guards the callback against a controller that is already gone.
	view->PlayCelebration(WhileAlive(this, [this] { animating = false; }));
	WithdrawWhenCovered(notification).Forget();
}

Task<> NotificationCelebrationViewController::ShowIcon(Notification notification) {
	// Without an icon the view keeps what SetNotificationData chose: the default one for quests
	// and leftover rewards, none for badges.
	if (notification->icon().empty()) co_return;
	const auto icon = iconCacheProvider().GetIcon(notification->icon());
	co_await icon->UntilIsLoaded(disposeToken());
	// If loading gave no sprite, the view ignores the call and keeps its present icon.
	view->SetNotificationIcon(icon->sprite());
}

Task<> NotificationCelebrationViewController::ShowTierEmblem(Notification notification) {
	// Cleared before loading, so that a notification without a tier icon, or one whose icon fails
	// to load, does not show the emblem of the previous badge.
	view->SetBadgeTierIcon(nullptr);
	const std::optional<AtlasSprite> address = notification->badgeTierIcon();
	if (!address) co_return;
	AppLogger::Debug("[NotificationCelebration] Loading badge tier icon: " + address->sprite + " for notification " +
		notification->id());
	const auto emblem = iconCacheProvider().GetIcon(*address);
	co_await emblem->UntilIsLoaded(disposeToken());
	if (!emblem->sprite()) {
		AppLogger::Warn("[NotificationCelebration]Failed to load badge tier icon '" + notification->id() +
			"': " + address->sprite + ". Continuing without tier icon.");
		co_return;
	}
	view->SetBadgeTierIcon(emblem);
	AppLogger::Debug("[NotificationCelebration]Badge tier icon loaded successfully: " + address->sprite);
}

// One cell for each piece of equipment, and one for each item type with its total amount.
std::vector<AdvancedImageCellData> NotificationCelebrationViewController::RewardCellsOf(
	const RewardPack& pack, RewardSource source) {
	std::vector<AdvancedImageCellData> cells;
	OrderedMap<ItemType, std::int64_t> totals;
	for (const auto& reward : pack.list()) {
		// Adds up rewards of the same item type: two rewards of 100 and 50 of one type become a
		// single cell with 150.
		if (reward->rewardType == RewardType::Item) totals[reward->ParseAsItemType()] += reward->rewardAmount;
		if (reward->rewardType != RewardType::Equipment) continue;
		// Equipment cells are added during the pass, so they stand before the item cells. An
		// amount of 1 shows no number.
		cells.push_back({.spriteProvider = iconCacheProvider().GetEquipmentIcon(*reward->ToEquipmentInstance(source)),
			.bottomRightText = reward->rewardAmount > 1 ? ToCurrencyString(reward->rewardAmount) : ""});
	}
	for (const auto& [item, total] : totals) cells.push_back(LootCellData(item, total, iconCacheProvider()));
	return cells;
}

void NotificationCelebrationViewController::OnBannerClicked(const Notification& notification) {
	// The view has already dismissed the banner without calling its completion callback, so the
	// flag must be cleared here for the queue to go on.
	animating = false;
	// Leftover rewards open the quests popup as well, since only badges belong to the dex.
	if (notification->type() == NotificationType::Badge)
		popupFactory.CreateDexPopup(/*openAchievementsTab=*/true, false, "", false, false, false);
	else
		popupFactory.CreateQuests();
}

} // namespace critters
