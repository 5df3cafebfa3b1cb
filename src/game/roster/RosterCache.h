#pragma once

#include "game/requests/BaseCache.h"
#include "game/roster/IRosterWriter.h"

namespace critters {

// The cache of the player's critters. It creates a live object for each one, on its own copy of the saved data.
class RosterCache : public BaseCache, public IRosterWriter {
public:
	RosterCache();
	~RosterCache() override;
	void Dispose() override;

	IEventBinder<>& partyChangedBinder() const override { return partyMembersChanged; }
	std::shared_ptr<NewCharacterHandler> GetPartyMember(std::int32_t index) const override;
	// A player who has critters always has a party: if it is empty, the first critter is used.
	Party GetParty() override;

	std::int32_t rosterSize() const override { return static_cast<std::int32_t>(rosterMembers.size()); }
	PartyIds partyMembers() const override { return party; }
	IEventBinder<>& rosterChangedBinder() const override { return rosterMembersChanged; }
	IEventBinder<>& charactersHealed() const override { return charactersHealed_; }
	IEventBinder<std::uint8_t>& lockedPartySlotsChangedBinder() const override { return lockedPartySlots; }
	IEventBinder<std::uint8_t>& rosterExpansionsBinder() const override { return rosterExpansions; }
	IEventBinder<std::string>& characterAddedBinder() const override { return characterAdded; }
	IEventBinder<std::shared_ptr<NewCharacterHandler>>& characterUpgradedBinder() const override {
		return characterUpgraded;
	}
	std::shared_ptr<NewCharacterHandler> GetCharacterHandler(const std::string& uniqueId) const override;
	std::int32_t GetActivePartySize() const override;
	std::uint8_t levelCap() const override { return levelCap_.value(); }
	bool CharacterIsInParty(const std::string& uniqueId) const override;
	std::int32_t CharacterPartyIndex(const std::string& uniqueId) const override;
	const Characters& roster() const override { return rosterMembers; }
	std::vector<std::shared_ptr<NewCharacterHandler>> GetNonPartyRosterMembers(
		const NewCharacterHandler* character) const override;
	std::shared_ptr<NewCharacterHandler> GetAnyAvailableCharacterToLevelUp() const override;
	std::shared_ptr<NewCharacterHandler> GetAnyAvailableCharacterToRankUp(std::int32_t targetRank) const override;
	PartyIds GetBestParty() const override;
	OrderedSet<std::shared_ptr<NewCharacterHandler>>& healingCharacters() override { return healing; }
	const std::string& GetStartingCharacterId() const override { return startingCharacterId; }

	std::shared_ptr<ICharacterInstance> GetCharacter(const std::string& uniqueId) const override;
	// The party's slots stay as they are, so a member must leave the party first.
	std::shared_ptr<ICharacterInstance> RemoveCharacter(const std::string& uniqueId) override;
	bool IsCharacterInParty(const std::string& uniqueId) const override { return CharacterIsInParty(uniqueId); }
	bool TryAddCharacter(std::shared_ptr<CharacterInstance> characterInstance) override;
	void SetStartingCharacterId(const std::string& characterId) override { startingCharacterId = characterId; }

	void SetCache(const CharacterFactory& characterFactory, const RosterStorage& rosterStorage) override;
	void SetParty(const std::vector<std::string>& membersUniqueIds) override;
	void SetLockedPartySlots(std::uint8_t count) override { lockedPartySlots.Set(count); }
	void AddRosterExpansion() override { rosterExpansions.Set(rosterExpansions.value() + 1); }
	void SetLevelCap(std::uint8_t cap) override { levelCap_.Set(cap); }
	void RemoveLevelCap() override { levelCap_.Set(NoLevelCap); }
	std::shared_ptr<CharacterInstance> GetMemberInstance(const std::string& characterUniqueId) const override;
	Instances GetPartyMembersInstances() const override;
	Instances GetMembersInstances(const std::vector<std::string>& uniqueIds) const override;
	void MarkCharacterAsSeen(const std::string& characterUniqueId) override;
	bool RemoveCrittersNewBadge() override;
	void SetCharacterLocked(const std::string& characterUniqueId, bool isLocked) override;
	void TriggerRosterChanged() override { rosterMembersChanged.Trigger(); }
	void NotifyCharacterUpgraded(std::shared_ptr<NewCharacterHandler> character) override {
		characterUpgraded.Set(std::move(character));
	}
	void NotifyCharactersHealed() override { charactersHealed_.Trigger(); }

	// Removes the given critters, including party members, and returns the species and level of each. Ignores unknown
	// ids.
	std::vector<std::pair<std::string, std::uint8_t>> RemoveManyMembers(const std::vector<std::string>& uniqueIds);
	std::vector<std::pair<std::string, std::uint8_t>> RemoveManyMembers(
		const std::vector<std::shared_ptr<ICharacterInstance>>& characters);

private:
	void LoadParty(const RosterStorage& rosterStorage);
	void RememberPartyLeader() const;
	// Returns false when a critter with the same unique id exists.
	bool CreateMember(const std::shared_ptr<CharacterInstance>& characterInstance);
	// Raises no event. Null when the critter does not exist.
	std::shared_ptr<CharacterInstance> DropMember(const std::string& uniqueId);
	void DisposeMembers();

	const CharacterFactory* characterFactory = nullptr;
	PartyIds party;
	OrderedMap<std::string, std::shared_ptr<CharacterInstance>> characterInstances;
	Characters rosterMembers; // the live objects of the same critters
	std::string startingCharacterId;
	OrderedSet<std::shared_ptr<NewCharacterHandler>> healing;

	mutable BindableEvent<> rosterMembersChanged;
	mutable BindableEvent<> partyMembersChanged;
	mutable BindableEvent<> charactersHealed_;
	mutable BindableEvent<std::uint8_t> levelCap_;
	mutable BindableEvent<std::uint8_t> lockedPartySlots;
	mutable BindableEvent<std::uint8_t> rosterExpansions;
	mutable BindableEvent<std::string> characterAdded;
	mutable BindableEvent<std::shared_ptr<NewCharacterHandler>> characterUpgraded;
};

} // namespace critters
