/*
 * Works out which improvements of one critter are possible now and publishes them through three
 * bindable flags. StartCheckingNotifications listens to the party, the roster, the critter's level
 * and the rank-up consumables, and each change recomputes all three flags. Without it, the flags
 * change only when EvaluateNotifications is called. The roster passed along supplies the possible
 * sacrifices, and the critter itself never counts as one.
 */
#include "game/critters/CharacterUpgradeHints.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/Defines.h"
#include "game/skills/NewSkillHandler.h"
#include "game/wallet/IWalletReader.h"

#include <algorithm>

namespace critters {

void CharacterUpgradeHints::StartCheckingNotifications() {
	// Drops earlier listeners, so that a repeated start doesn't register them twice.
	StopCheckingNotifications();
	const auto evaluate = [this] { EvaluateNotifications(); };
	notificationDisposables.Add({rosterReader.partyChangedBinder().Bind(&character, evaluate),
		rosterReader.rosterChangedBinder().Bind(&character, evaluate),
		character.currentLevel().Bind(&character, evaluate)});
	for (const auto& [type, amount] : wallet.walletBinders()) {
		if (IsRankUpConsumable(type)) notificationDisposables.Add(amount->Bind(&character, evaluate));
	}
	// Sets the flags at once instead of waiting for the first change.
	EvaluateNotifications();
}

void CharacterUpgradeHints::EvaluateNotifications() {
	EvaluateNotifications(rosterReader.GetNonPartyRosterMembers(&character));
}

void CharacterUpgradeHints::EvaluateNotifications(const Roster& roster) {
	canUnlockSkill.Set(CanActivateAnySkill());
	canUpgradeSkill.Set(CanUpgradeAnySkillWithSacrifice(roster));
	// The offerings are counted only if the critter has reached the last level of its rank.
	canUpgradeRank.Set(CanUpgradeRank() && CanPayForNextRank(roster));
}

bool CharacterUpgradeHints::CanActivateAnySkill() const {
	return std::ranges::any_of(
		character.skills(), [](const auto& skill) { return skill && skill->availableForPurchase(); });
}

bool CharacterUpgradeHints::CanUpgradeAnySkillWithSacrifice(const Roster& roster) const {
	// A suitable sacrifice works for any skill, so checking one skill is enough.
	const auto skills = character.AllUpgradeableSkills();
	return !skills.empty() && CanUpgradeSkillWithSacrifice(skills.front().get(), roster);
}

bool CharacterUpgradeHints::CanUpgradeSkill(const NewSkillHandler& skill) const {
	return skill.skillRank() < economy.SkillMaxRank();
}

bool CharacterUpgradeHints::CanUpgradeSkillWithSacrifice(const NewSkillHandler* skill, const Roster& roster) const {
	if (!skill || !skill->isPurchased() || !CanUpgradeSkill(*skill)) return false;
	// A sacrifice must be another, unlocked critter of the same species; its rank and level don't
	// matter.
	return std::ranges::any_of(roster, [this](const auto& other) {
		return other && other.get() != &character && other->id() == character.id() && !other->locked();
	});
}

bool CharacterUpgradeHints::CanUpgradeRank() const {
	return character.rank() < Defines::MaxCritterRank && character.level() >= character.maxLevel();
}

// The next rank takes one offering more than the critter's rank. Each is a consumable of at least that rank or a
// critter of the same rank.
bool CharacterUpgradeHints::CanPayForNextRank(const Roster& roster) const {
	const std::int32_t rank = character.rank();
	std::int64_t offerings = std::ranges::count_if(roster, [&](const std::shared_ptr<NewCharacterHandler>& other) {
		// Critters must match the rank exactly, whereas consumables below may also be of a higher
		// rank.
		return other && other.get() != &character && !other->locked() && other->rank() == rank;
	});
	for (const auto& [type, amount] : wallet.walletBinders()) {
		if (IsRankUpConsumable(type) && GetRank(type) >= rank) offerings += amount->value();
	}
	// At rank 2, three offerings are needed: one unlocked critter of rank 2 and two consumables of
	// rank 2 or higher give 3 > 2, but one consumable fewer gives 2 and fails.
	return offerings > rank;
}

void CharacterUpgradeHints::Dispose() {
	// Ends the listening first, so that no change triggers an evaluation of flags that are already
	// disposed.
	StopCheckingNotifications();
	canUnlockSkill.Dispose();
	canUpgradeSkill.Dispose();
	canUpgradeRank.Dispose();
}

} // namespace critters
