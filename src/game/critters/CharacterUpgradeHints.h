#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/events/Disposables.h"

#include <vector>

namespace critters {

class Economy;
class IRosterReader;
class IWalletReader;
class NewCharacterHandler;
class NewSkillHandler;

// Tells whether a critter can be improved now: a skill can be purchased, a skill can rank up by a sacrifice, or the
// critter can rank up. For party members the results are updated automatically; for other critters call
// EvaluateNotifications.
class CharacterUpgradeHints {
public:
	using Roster = std::vector<std::shared_ptr<NewCharacterHandler>>;

	CharacterUpgradeHints(NewCharacterHandler& character, const Economy& economy, const IRosterReader& roster,
		const IWalletReader& wallet)
		: character(character), economy(economy), rosterReader(roster), wallet(wallet) {}

	IEventBinder<bool>& canUnlockSkillBinder() { return canUnlockSkill; }
	IEventBinder<bool>& canUpgradeSkillBinder() { return canUpgradeSkill; }
	IEventBinder<bool>& canUpgradeRankBinder() { return canUpgradeRank; }

	void StartCheckingNotifications();
	void StopCheckingNotifications() { notificationDisposables.Dispose(); }
	// Updates the results with all critters outside the party as possible sacrifices, or with the given ones.
	void EvaluateNotifications();
	void EvaluateNotifications(const Roster& roster);

	bool CanUpgradeSkill(const NewSkillHandler& skill) const;
	bool CanUpgradeSkillWithSacrifice(const NewSkillHandler* skill, const Roster& roster) const;
	// True if the critter has reached the last level of its rank.
	bool CanUpgradeRank() const;

	// Removes all listeners.
	void Dispose();

private:
	bool CanActivateAnySkill() const;
	bool CanUpgradeAnySkillWithSacrifice(const Roster& roster) const;
	bool CanPayForNextRank(const Roster& roster) const;

	NewCharacterHandler& character;
	const Economy& economy;
	const IRosterReader& rosterReader;
	const IWalletReader& wallet;
	BindableEvent<bool> canUnlockSkill;
	BindableEvent<bool> canUpgradeSkill;
	BindableEvent<bool> canUpgradeRank;
	Disposables notificationDisposables;
};

} // namespace critters
