/*
 * Splits experience evenly among critters and turns it into levels, either for real or as a
 * forecast. AddXpToParty changes the members through their own AddXp and reports their state
 * afterwards, while SimulateXpDistribution passes the shares to SimulateXpAdd, which works on
 * copied numbers. Integer division drops the remainder, so 100 points among 3 critters give 33
 * each.
 */
#include "game/rewards/RewardsHelper.h"

#include "game/analytics/IVariationAnalytics.h"
#include "game/critters/CharacterInstance.h"
#include "game/data/Economy.h"
#include "velmora/base/text/Numbers.h"

#include <algorithm>

namespace critters {

DisposableDictionaryWrapper<std::string, CharacterXpAndLevel> AddXpToParty(const Economy& economy,
	const std::vector<std::shared_ptr<CharacterInstance>>& partyMembers, std::int64_t xp, std::uint8_t levelCap,
	RewardSource source, IVariationAnalytics* analytics) {
	DisposableDictionaryWrapper<std::string, CharacterXpAndLevel> results;
	if (partyMembers.empty()) return results;
	const std::int64_t share = xp / static_cast<std::int64_t>(partyMembers.size());
	for (const std::shared_ptr<CharacterInstance>& member : partyMembers) {
		// Read first because AddXp changes the member in place, and a level-up is detected by
		// comparing the two levels.
		const std::uint8_t levelBefore = member->level();
		member->AddXp(share, economy, levelCap);
		const bool levelUp = member->level() != levelBefore;
		results.dictionary()[member->uniqueId()] = {levelUp, member->level(), member->xp()};
		if (analytics && levelUp) analytics->SendLevelUpEvent(*member, share, levelBefore, member->level(), source);
	}
	return results;
}

DisposableListWrapper<CharacterXpAndLevel> SimulateXpDistribution(const Economy& economy,
	const std::vector<const ICharacterInstance*>& partyMembers, std::int64_t xp, std::uint8_t levelCap) {
	DisposableListWrapper<CharacterXpAndLevel> results;
	const auto present = std::ranges::count_if(partyMembers, [](const auto* member) { return member != nullptr; });
	for (const ICharacterInstance* member : partyMembers) {
		// A non-null member was counted above, so present is at least 1 whenever this division
		// runs.
		if (member) results.list().push_back(SimulateXpAdd(economy, *member, xp / present, levelCap));
	}
	return results;
}

CharacterXpAndLevel SimulateXpAdd(
	const Economy& economy, const ICharacterInstance& character, std::int64_t xp, std::uint8_t levelCap) {
	const std::uint8_t rank = character.rank();
	CharacterXpAndLevel result{false, character.level(), character.xp()};
	std::int64_t needed = economy.XpRequiredForLevel(rank, result.level);
	const bool isCapped = levelCap != 0 && result.level >= levelCap;
	// With 100 points needed, 90 held and 30 gained, a capped critter ends at 99.
	if (isCapped && SafeAdd(result.xp, xp) >= needed) {
		result.xp = SafeSubtract(needed, 1);
		return result;
	}
	result.xp = SafeAdd(result.xp, xp);
	// The surplus carries over: 250 points against needs of 100 and then 120 leave 30 after two
	// levels. A need of 0 must end the loop, since subtracting it would never lower the
	// experience.
	while (result.xp >= needed && needed > 0) {
		result.xp = SafeSubtract(result.xp, needed);
		++result.level;
		result.levelUp |= result.level < economy.MaxLevelPerRank(rank);
		needed = economy.XpRequiredForLevel(rank, result.level);
	}
	return result;
}

} // namespace critters
