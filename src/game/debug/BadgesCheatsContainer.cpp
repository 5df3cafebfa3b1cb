#include "game/debug/BadgesCheatsContainer.h"

#include "game/badges/BadgeDexEntry.h"
#include "game/badges/BadgeRepository.h"
#include "game/badges/IBadgeService.h"
#include "game/dex/IDexWriter.h"
#include "game/logging/AppLogger.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/BadgeDexStorage.h"
#include "velmora/base/collections/Lists.h"
#include "velmora/base/text/Format.h"

namespace critters {

std::vector<DebugOption> BadgesCheatsContainer::GetOptions() {
	return {
		DebugOption::Value("Badge", "BadgeId", badgeId),
		DebugOption::Value("Badge", "ScoreToAdd", scoreToAdd),
		DebugOption::Action("Badge", "AddBadgeScore", [this] { AddBadgeScore(); }),
		DebugOption::Action("Badge", "UnlockAllTiers", [this] { UnlockAllTiers(); }),
		DebugOption::Action("Badge", "LockAllBadges", [this] { LockAllBadges(); }),
		DebugOption::Action("Badge", "ListAvailableBadges", [this] { ListAvailableBadges(); }),
		DebugOption::Action("Badge", "ShowBadgeStatus", [this] { ShowBadgeStatus(); }),
	};
}

std::shared_ptr<BadgeInformation> BadgesCheatsContainer::FindBadge(const char* problem) const {
	if (badgeId.empty()) {
		AppLogger::Warn("Badge ID is empty");
		return nullptr;
	}
	const std::shared_ptr<BadgeInformation> badge = badgeRepository.Find(badgeId);
	if (!badge) AppLogger::Error(problem + badgeId);
	return badge;
}

std::string BadgesCheatsContainer::Describe(const BadgeInformation& badge) const {
	const auto saved = services.dataPersistenceService.Load<BadgeDexStorage>()->entries.ValueOr(badge.id, nullptr);
	const BadgeDexEntry entry = saved ? *saved : BadgeDexEntry();
	std::string text = Format("{0}: {1}, {2}, score {3}, {4} tiers, collected [{5}], {6}", badge.id,
		NameOf(badge.category), badge.condition ? badge.condition->GetDescription() : "no condition",
		entry.currentScore, badge.tierCount(), AsArrayItems(entry.collectedTiers),
		badgeService.CanUnlockBadge(badge.id) ? "can progress" : "complete");
	for (std::int32_t index = 0; index < badge.tierCount(); ++index) {
		const BadgeTierInfo& tier = *badge.GetTier(index);
		const char* state = "locked";
		if (entry.IsTierRewardCollected(index))
			state = "collected";
		else if (badgeService.CanCollectBadgeTier(badge.id, index))
			state = "to be collected";
		else if (entry.IsTierAchieved(index, &badge))
			state = "achieved";
		text += Format("\n\t{0} from {1}: {2}", NameOf(tier.tier), tier.scoreRequired, state);
	}
	return text;
}

void BadgesCheatsContainer::AddBadgeScore() {
	const auto badge = FindBadge("Badge not found in repository: ");
	if (!badge) {
		if (!badgeId.empty()) ListBadgeIds();
		return;
	}
	badgeService.AddBadgeScore(badgeId, scoreToAdd);
	AppLogger::Debug(Describe(*badge));
	Save();
}

void BadgesCheatsContainer::ListBadgeIds() const {
	std::vector<std::string> ids;
	for (const auto& [id, badge] : badgeRepository.badges) ids.push_back(id);
	AppLogger::Debug("Available badges: " + Join(ids, ", "));
}

void BadgesCheatsContainer::UnlockAllTiers() {
	const auto badge = FindBadge("Badge not found in repository: ");
	if (!badge) return;
	if (badge->tiers.empty()) return AppLogger::Warn("Badge " + badgeId + " has no tiers");
	badgeService.SetBadgeScore(badgeId, badge->maxScore());
	Save();
}

void BadgesCheatsContainer::LockAllBadges() {
	const auto badges = services.dataPersistenceService.Load<BadgeDexStorage>();
	badges->entries.Clear();
	services.critterDex.SetBadgeCache(*badges);
	Save();
	RestartGame();
}

void BadgesCheatsContainer::ListAvailableBadges() {
	if (badgeRepository.badges.empty()) return AppLogger::Warn("Badge repository is empty or not initialized");
	for (const auto& [id, badge] : badgeRepository.badges) AppLogger::Debug(Describe(*badge));
}

void BadgesCheatsContainer::ShowBadgeStatus() {
	const auto badge = FindBadge("Badge not found: ");
	if (!badge) return;
	AppLogger::Debug(Describe(*badge) + (badgeService.CanCollectBadge(badgeId) ? "\n\tA reward can be collected" : ""));
}

} // namespace critters
