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
	StopCheckingNotifications();
	const auto evaluate = [this] { EvaluateNotifications(); };
	notificationDisposables.Add({rosterReader.partyChangedBinder().Bind(&character, evaluate),
		rosterReader.rosterChangedBinder().Bind(&character, evaluate),
		character.currentLevel().Bind(&character, evaluate)});
	for (const auto& [type, amount] : wallet.walletBinders()) {
		if (IsRankUpConsumable(type)) notificationDisposables.Add(amount->Bind(&character, evaluate));
	}
	EvaluateNotifications();
}

void CharacterUpgradeHints::EvaluateNotifications() {
	EvaluateNotifications(rosterReader.GetNonPartyRosterMembers(&character));
}

void CharacterUpgradeHints::EvaluateNotifications(const Roster& roster) {
	canUnlockSkill.Set(CanActivateAnySkill());
	canUpgradeSkill.Set(CanUpgradeAnySkillWithSacrifice(roster));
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
	return std::ranges::any_of(roster, [this](const auto& other) {
		return other && other.get() != &character && other->id() == character.id() && !other->locked();
	});
}

bool CharacterUpgradeHints::CanUpgradeRank() const {
	return character.rank() < Defines::MaxCritterRank && character.level() >= character.maxLevel();
}

// A consumable is worth its rank in points, a critter one point more than its rank. Both must have at least the
// critter's rank.
bool CharacterUpgradeHints::CanPayForNextRank(const Roster& roster) const {
	const std::int32_t rank = character.rank();
	std::int32_t points = 0;
	for (const auto& [type, amount] : wallet.walletBinders()) {
		if (IsRankUpConsumable(type) && GetRank(type) >= rank) {
			points += GetRank(type) * static_cast<std::int32_t>(amount->value());
		}
		if (points > rank) return true;
	}
	for (const std::shared_ptr<NewCharacterHandler>& other : roster) {
		if (!other || other.get() == &character || other->locked()) continue;
		if (other->rank() == rank) points += rank + 1;
		if (points > rank) return true;
	}
	return false;
}

void CharacterUpgradeHints::Dispose() {
	StopCheckingNotifications();
	canUnlockSkill.Dispose();
	canUpgradeSkill.Dispose();
	canUpgradeRank.Dispose();
}

} // namespace critters
