/*
 * Carries out the player's roster requests by changing the cached save and calling the backend.
 * Level, rank, party slot and expansion requests compute the price, take the payment through the
 * broker, change the cache and only then send the call, while skill training waits for the backend
 * first because the answer holds the gains. The three upgrades share the Take helpers, which
 * report a failure themselves, so a false result only has to end the request. Saved records come
 * from GetMemberInstance, and live critters are told separately when their record has changed.
 */
#include "game/roster/RosterService.h"

#include "game/analytics/Analytics.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/critters/OfferingXpHelper.h"
#include "game/critters/UpgradeOffering.h"
#include "game/data/Economy.h"
#include "game/dex/DexService.h"
#include "game/events/QuestEvents.h"
#include "game/requests/IBrokerWriter.h"
#include "game/requests/RequestException.h"
#include "game/rewards/RewardPackBuilder.h"
#include "game/roster/ICharacterClient.h"
#include "game/roster/IRosterWriter.h"
#include "game/rules/Defines.h"
#include "game/skills/NewSkillHandler.h"
#include "velmora/base/records/Record.h"
#include "velmora/base/text/Format.h"

#include <algorithm>

namespace critters {

namespace {

// Keeps the order of the offerings and skips those without a critter. A critter offered twice is
// listed twice.
RosterService::Ids OfferedCritters(const std::vector<UpgradeOffering>& offerings) {
	RosterService::Ids ids;
	for (const UpgradeOffering& offering : offerings) {
		if (offering.character()) ids.push_back(offering.character()->uniqueId());
	}
	return ids;
}

// Each offering stands for one unit, so three offerings of the same rank-up item give a count of
// 3. Offerings of other kinds are left out.
RosterService::Items OfferedRankUpItems(const std::vector<UpgradeOffering>& offerings) {
	RosterService::Items items;
	for (const UpgradeOffering& offering : offerings) {
		if (offering.isConsumable() && IsRankUpConsumable(offering.consumable())) ++items[offering.consumable()];
	}
	return items;
}

} // namespace

// The order matters: the target is checked before anything is taken, the price is taken before the
// sacrifices, and the backend is called only once the cached level matches the preview. A failed
// step ends the method, so later payments are not taken.
void RosterService::UpgradeCharacterLevel(std::uint8_t expectedLevel, std::shared_ptr<NewCharacterHandler> character,
	const std::vector<std::shared_ptr<ICharacterInstance>>& charactersToSacrifice, const Items& consumables) {
	exceptionDataBuffer.Set("expectedLevel", ToText(expectedLevel));
	exceptionDataBuffer.Set("currentLevel", ToText(character->level()));
	std::vector<std::shared_ptr<ICharacterInstance>> sacrifices;
	Ids ids;
	for (const auto& sacrifice : charactersToSacrifice) {
		exceptionDataBuffer.Set(Format("sacrifice-{0}", ids.size()), sacrifice ? sacrifice->uniqueId() : "null");
		if (!sacrifice) continue;
		sacrifices.push_back(sacrifice);
		ids.push_back(sacrifice->uniqueId());
	}

	// A copy, since screens clear their selection when the wallet or the roster changes.
	const Items items = consumables;
	const Upgrade upgrade{"UpgradeCharacterLevel", "level", ConsumeSource::CharacterLevelUpgrade,
		{{"critterId", character->uniqueId()}, {"rank", ToText(character->rank())}, {"sacrifices", ToJson(ids)}}};
	const std::int64_t cost = economy.LevelUpCost(sacrifices, items);
	if (!CheckTarget(*character, ids, upgrade) || !TakeCoins(cost, upgrade)) return;
	if (!TakeCritters(ids, upgrade) || !TakeConsumables(items, upgrade)) return;

	// The critters have already left the roster here, but the shared pointers in sacrifices keep
	// them alive, so their XP can still be computed.
	const std::int64_t xp = OfferingXpHelper::CalculateOfferingXp(economy, sacrifices, items);
	exceptionDataBuffer.Set("sacrificeXp", ToText(xp));
	const auto record = roster.GetMemberInstance(character->uniqueId());
	// The cap limits this gain, so the outcome has to be compared with the preview. If the screen
	// showed level 12 and the XP only reaches 11, the game restarts before a screen is notified or
	// a request is sent.
	record->AddXp(xp, economy, roster.levelCap());
	if (record->level() != expectedLevel) return RestartGame(RequestException(AnswerCode::Mismatch));
	character->TriggerCharacterInstanceChanged();
	roster.TriggerRosterChanged();
	Expect(client.UpgradeCharacterLevel(character->uniqueId(), ids, items, disposeToken()), cost, "Cost");
}

// Applies the rank-up to the cache at once and leaves the backend's confirmation to ConfirmRankUp,
// without waiting for it. The result is cleared first, so an early return reports no new
// evolution.
void RosterService::UpgradeCharacterRank(std::shared_ptr<NewCharacterHandler> character,
	const std::vector<UpgradeOffering>& offerings, bool& isNewEvolution) {
	isNewEvolution = false;
	const Ids sacrifices = OfferedCritters(offerings);
	const Items items = OfferedRankUpItems(offerings);
	const Upgrade upgrade{"UpgradeCharacterRank", "rank", ConsumeSource::CharacterRankUpgrade,
		{{"critterId", character->uniqueId()}, {"rank", ToText(character->rank())}}};
	// The rank is read before UpgradeRank, so going from rank 2 to 3 costs RankUpCost(2). The
	// quest event below reads it afterwards and carries the new rank.
	const std::int64_t cost = economy.RankUpCost(character->rank());
	if (!CheckTarget(*character, sacrifices, upgrade) || !TakeCoins(cost, upgrade)) return;
	if (!TakeConsumables(items, upgrade) || !TakeCritters(sacrifices, upgrade)) return;

	roster.GetMemberInstance(character->uniqueId())->UpgradeRank();
	character->TriggerCharacterInstanceChanged();
	QuestEvents::TriggerCritterEvolved(character->id(), character->rank());
	isNewEvolution = dexService.AddCritter(*character->instance());
	roster.TriggerRosterChanged();
	ConfirmRankUp(character, sacrifices, items, cost).Forget();
}

// The parameters are passed by value because this coroutine goes on after UpgradeCharacterRank has
// returned and its locals are gone. Analytics hear of the rank-up only when the backend has
// accepted it and charged the same price as the cache.
Task<> RosterService::ConfirmRankUp(
	std::shared_ptr<NewCharacterHandler> character, Ids sacrifices, Items items, std::int64_t cost) {
	constexpr const char* operation = "UpgradeCharacterRank";
	const auto answer = co_await client.UpgradeCharacterRank(character->uniqueId(), sacrifices, items, disposeToken());
	if (!Accept(answer, operation)) co_return;
	if (answer.value != cost) co_return RestartGame(RequestException(AnswerCode::Mismatch, operation));
	analytics.SendRankUpEvent(*character);
}

// The cache stays untouched until the answer is accepted, so a refusal throws with nothing to
// undo. The offerings are taken by value, since the coroutine is suspended while it waits.
Task<std::vector<UpgradedSkill>> RosterService::UpgradeCharacterSkills(std::shared_ptr<NewCharacterHandler> character,
	std::vector<UpgradeOffering> offerings, CancellationToken cancellation) {
	const Ids sacrifices = OfferedCritters(offerings);
	const auto answer = co_await client.UpgradeCharacterSkill(character->uniqueId(), sacrifices, cancellation);
	if (!Accept(answer)) throw RequestException(answer.code);

	const Upgrade upgrade{"UpgradeCharacterSkills", "skill", ConsumeSource::CharacterSkillUpgrade,
		{{"critterId", character->uniqueId()}, {"skillUpgrades", ToJson(answer.skillUpgrades)},
			{"sacrifices", ToJson(sacrifices)}}};
	// The empty result means that the sacrifices could not be removed from the cache. No skill has
	// been changed at that point.
	if (!TakeCritters(sacrifices, upgrade)) co_return std::vector<UpgradedSkill>();
	// The save has been charged already, so the skills are shown even if the cached wallet holds too little.
	broker.TryConsume(ItemType::SoftCurrency, answer.value, upgrade.source, &upgrade.parameters);
	const std::vector<UpgradedSkill> upgraded = ApplySkillGains(*character, answer);
	character->TriggerCharacterInstanceChanged();
	roster.TriggerRosterChanged();
	co_return upgraded;
}

// Adds the gains to the saved ranks and returns the skills to show. A gain of 2 on a skill of rank
// 3 saves rank 5 and returns 3 as the previous rank. A slot without a live skill still has its
// saved rank raised, but is not in the result.
std::vector<UpgradedSkill> RosterService::ApplySkillGains(
	NewCharacterHandler& character, const UpgradeCharacterSkillResponse& answer) {
	const auto record = roster.GetMemberInstance(answer.characterUniqueId);
	std::vector<UpgradedSkill> upgraded;
	for (std::size_t slot = 0; slot < record->skills().size(); ++slot) {
		const std::int32_t gain = answer.skillUpgradesBySlot.ValueOr(static_cast<std::int32_t>(slot), 0);
		// This comes before the saved skill is dereferenced, so a slot that gains nothing is not
		// touched.
		if (gain == 0) continue;
		CharacterSkillInstance& saved = *record->skills()[slot];
		const std::int32_t previousRank = saved.skillRank();
		saved.SetSkillRank(static_cast<std::uint8_t>(previousRank + gain));
		if (const auto skill = character.skills().at(slot)) {
			skill->TriggerSkillChanged();
			upgraded.push_back({previousRank, skill});
		}
	}
	return upgraded;
}

// Has to run before any payment. Callers dereference the target's record later without another
// null check, and a target among its own sacrifices would be removed by TakeCritters.
bool RosterService::CheckTarget(const NewCharacterHandler& target, const Ids& sacrifices, const Upgrade& upgrade) {
	const std::string& id = target.uniqueId();
	if (!roster.GetMemberInstance(id)) {
		Refuse("Target character not found: " + id, AnswerCode::NotFound, upgrade.operation);
		return false;
	}
	if (std::ranges::count(sacrifices, id) == 0) return true;
	Refuse("Cannot sacrifice character to itself: " + id, AnswerCode::Mismatch, upgrade.operation);
	return false;
}

bool RosterService::TakeCoins(std::int64_t cost, const Upgrade& upgrade) {
	if (broker.TryConsume(ItemType::SoftCurrency, cost, upgrade.source, &upgrade.parameters)) return true;
	Refuse(Format("Failed to consume soft currency for {0} upgrade. Cost: {1}", upgrade.kind, cost),
		AnswerCode::Mismatch, upgrade.operation);
	return false;
}

// An empty map succeeds without calling the broker. Types taken before a failing one are not given
// back here, so a false result must end the upgrade.
bool RosterService::TakeConsumables(const Items& consumables, const Upgrade& upgrade) {
	for (const auto& [type, count] : consumables) {
		if (broker.TryConsume(type, count, upgrade.source, &upgrade.parameters)) continue;
		Refuse(Format("Failed to consume consumable {0} x{1} for {2} upgrade", type, count, upgrade.kind),
			AnswerCode::Mismatch, upgrade.operation);
		return false;
	}
	return true;
}

// The whole list goes to the broker in one call. The removed critters are not passed on, because
// callers keep the ids or instances that they need.
bool RosterService::TakeCritters(const Ids& sacrifices, const Upgrade& upgrade) {
	std::vector<std::shared_ptr<ICharacterInstance>> removed;
	if (broker.TryRemoveManyCharacters(sacrifices, upgrade.source, removed)) return true;
	Refuse(Format("Failed to remove characters {0} for {1} upgrade", ToJson(sacrifices), upgrade.kind),
		AnswerCode::Mismatch, upgrade.operation);
	return false;
}

void RosterService::NotifyUpgradedCharacter(std::shared_ptr<NewCharacterHandler> character) {
	roster.NotifyCharacterUpgraded(std::move(character));
}

// With A and B both new, marking A finds B and changes only the cache. Marking B then finds no
// other and takes the path that also calls the backend.
void RosterService::MarkCrittersNewBadgeSeen(const std::string& characterUniqueId) {
	const bool anotherIsNew = std::ranges::any_of(roster.roster(), [&](const auto& entry) {
		const auto& [uniqueId, critter] = entry;
		return uniqueId != characterUniqueId && critter->isNew();
	});
	// This clears the last badge. It has to be saved now, because later calls find no new critter and would not save.
	if (!anotherIsNew) return RemoveCrittersNewBadge();
	roster.MarkCharacterAsSeen(characterUniqueId);
}

void RosterService::RemoveCrittersNewBadge() {
	// The cache reports whether there was a badge to remove, so repeated calls send nothing.
	if (roster.RemoveCrittersNewBadge()) Expect(client.RemoveCrittersNewBadge(disposeToken()));
}

// Checks the whole list before the party changes. For example, {a, empty, b} is accepted with its
// gap, while {a, empty, a} stops at slot 2 as a duplicate and leaves the old party in place.
void RosterService::SetParty(const Ids& partyMembers) {
	// A copy, since the caller may change its list when it is notified of the new party.
	const Ids party = partyMembers;
	OrderedSet<std::string> members;
	for (std::size_t slot = 0; slot < party.size(); ++slot) {
		const std::string& id = party[slot];
		exceptionDataBuffer.Set(Format("partyMember-{0}", slot), id.empty() ? "null" : id);
		if (id.empty()) continue;
		const bool isKnown = roster.GetMemberInstance(id) != nullptr;
		// An unknown id is not added to the set, and Add fails for an id that an earlier slot
		// holds. The two cases are told apart below for the log.
		if (isKnown && members.Add(id)) continue;
		exceptionDataBuffer.Set(isKnown ? "duplicatedMember" : "unknownMember", id);
		return RestartGame(RequestException(AnswerCode::Mismatch));
	}
	roster.SetParty(party);
	Expect(client.SetParty(party, disposeToken()));
}

std::int64_t RosterService::GetPartySlotCost() const {
	// The price depends on how many slots are already open. If the maximum were 6 with 2 locked,
	// this would ask for the price at 4 open slots.
	return economy.PartySlotUnlockCost(Defines::MaxPartySlots - roster.lockedPartySlotsChangedBinder().value());
}

bool RosterService::TryPurchasePartySlot() {
	const std::uint8_t lockedSlots = roster.lockedPartySlotsChangedBinder().value();
	// Besides refusing the purchase, this keeps the subtraction below from wrapping an unsigned 0
	// round to 255.
	if (lockedSlots == 0) {
		RestartGame(RequestException(AnswerCode::Mismatch));
		return false;
	}
	// Has to be read before the locked count drops, since GetPartySlotCost uses that count and
	// would then give the price of the following slot.
	const std::int64_t cost = GetPartySlotCost();
	if (!broker.TryConsume(ItemType::HardCurrency, cost, ConsumeSource::UnlockPartySlot)) return false;
	roster.SetLockedPartySlots(lockedSlots - 1);
	Expect(client.PurchasePartySlot(disposeToken()), cost);
	return true;
}

// The earnings are summed from the critters that the broker has removed, so prices of 40 and 60
// give a pack of 100. The wallet is not credited here.
std::shared_ptr<RewardPack> RosterService::SellCritters(const Ids& crittersToSell) {
	const Ids ids = crittersToSell;
	std::vector<std::shared_ptr<ICharacterInstance>> sold;
	if (!broker.TryRemoveManyCharacters(ids, ConsumeSource::CharacterSell, sold)) {
		RestartGame(RequestException(AnswerCode::Mismatch));
		return nullptr;
	}
	std::int64_t earnings = 0;
	for (const auto& critter : sold) earnings += economy.CritterSellPrice(critter->level());
	Expect(client.SellCritters(ids, disposeToken()), earnings);
	return RewardPackBuilder().WithSoftCurrency(earnings).BuildPack();
}

void RosterService::PurchaseRosterIncrease() {
	// The number already bought both checks the limit and selects the price, so the first
	// expansion is priced at 0. With a maximum of 3, a player with 2 may buy and one with 3 is
	// refused.
	const std::int32_t expansions = roster.rosterExpansionsBinder().value();
	if (expansions >= economy.MaxRosterExpansions()) {
		return Refuse("Trying to purchase roster expansion when already at max expansions");
	}
	const std::int64_t cost = economy.RosterExpansionCost(expansions);
	std::int64_t held = 0;
	if (!broker.TryConsume(ItemType::SoftCurrency, cost, ConsumeSource::RosterExpansion, held)) {
		return Refuse(Format(
			"Trying to purchase roster expansion without enough soft currency. Cost {0}, remaining {1}", cost, held));
	}
	roster.AddRosterExpansion();
	ExpectSuccess(client.PurchaseRosterExpansion(disposeToken()));
}

void RosterService::SetLevelCap(std::uint8_t cap) {
	// UpgradeCharacterLevel reads the cap from the cache, so the new cap applies to the next
	// level-up without waiting for the backend.
	roster.SetLevelCap(cap);
	Expect(client.SetLevelCap(cap, disposeToken()));
}

void RosterService::RemoveLevelCap() {
	roster.RemoveLevelCap();
	ExpectKeepingCode(client.RemoveLevelCap(disposeToken()), true);
}

// Empties the slot and hands the piece to the caller. An unknown critter also gives null. To swap
// pieces with a single notification, pass false here and true to AddEquipmentToCharacter.
std::shared_ptr<CharacterEquipmentInstance> RosterService::RemoveCharacterEquipment(
	const std::string& characterUniqueId, EquipmentType slot, bool triggerCharacterUpdate) {
	const auto record = roster.GetMemberInstance(characterUniqueId);
	if (!record) return nullptr;
	auto removed = std::exchange(record->items()[slot], nullptr);
	if (triggerCharacterUpdate) AnnounceChange(characterUniqueId);
	return removed;
}

// The piece must not be null, as its own type selects the slot. Nothing is returned about what the
// slot held, so a caller that needs the old piece removes it first.
void RosterService::AddEquipmentToCharacter(const ICharacterInstance& character,
	std::shared_ptr<CharacterEquipmentInstance> equipment, bool triggerCharacterUpdate) {
	const auto record = roster.GetMemberInstance(character.uniqueId());
	if (!record) return;
	record->items().Set(equipment->equipmentType(), equipment);
	if (triggerCharacterUpdate) AnnounceChange(character.uniqueId());
}

// Records and live critters are looked up separately. Without a live critter there is nobody to
// notify, and the call does nothing.
void RosterService::AnnounceChange(const std::string& characterUniqueId) {
	if (const auto critter = roster.GetCharacterHandler(characterUniqueId)) critter->TriggerCharacterInstanceChanged();
}

} // namespace critters
