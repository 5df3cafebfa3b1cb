#pragma once

#include "base/events/BindableEvent.h"
#include "base/events/Disposables.h"

#include <vector>

class Economy;
class IRosterReader;
class IWalletReader;
class NewCharacterHandler;
class NewSkillHandler;

// Tells whether a critter can be improved now: a skill can be bought, a skill can be ranked up by giving away one of
// its kind, or the critter itself can rank up. Members of the party keep these up to date; for others a screen asks.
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
	// With everybody outside the party, or with those whom a screen offers.
	void EvaluateNotifications();
	void EvaluateNotifications(const Roster& roster);

	bool CanUpgradeSkill(const NewSkillHandler& skill) const;
	bool CanUpgradeSkillWithSacrifice(const NewSkillHandler* skill, const Roster& roster) const;
	// Whether the critter is at the end of its rank.
	bool CanUpgradeRank() const;

	// No handler is called any more.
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
