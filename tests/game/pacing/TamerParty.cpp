#include "game/pacing/Tamer.h"

#include "game/battle/fighters/BattleFormulas.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/critters/AffinitySystemManager.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterInstance.h"
#include "game/data/Economy.h"
#include "game/equipment/EquipmentBalanceManager.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/equipment/EquipmentService.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/roster/CharacterService.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/RosterService.h"
#include "game/rules/Defines.h"

#include <algorithm>

// Who goes, in which order, and what they wear.

namespace {

// The rules of thumb, as shares of a critter's or a party's worth. Skill ranks count double: they stay when others have
// caught up in rank.
constexpr double WorthOfRank = 1.85;
constexpr double WorthOfTank = 0.08;
constexpr double WorthOfSupport = 0.05;
constexpr double WorthOfFurtherTrait = 0.02;
constexpr double WorthOfSkillRank = 0.015;
constexpr double WorthOfRelicRarity = 0.004;
constexpr double WorthOfSetPiece = 0.02;
// Less than this is not worth the change.
constexpr double SmallestPartyGain = 0.02;
constexpr double SmallestOutfitGain = 0.015;
constexpr std::size_t KeptRelics = 8;
// These never fail, and are bought even from savings.
constexpr int SureUpgrades = 4;
constexpr int LikelyUpgrades = 12;

// Players soon find out that these are hardly felt in battle.
constexpr EquipmentSet::SetEffect WeakSets[] = {EquipmentSet::SetEffect::Accuracy, EquipmentSet::SetEffect::Resistance,
	EquipmentSet::SetEffect::LifeStealPercentage, EquipmentSet::SetEffect::MaxHpDestructionPercentage,
	EquipmentSet::SetEffect::PoisonChance};

int Count(const Tamer::Team& party, CharacterRole role) {
	return static_cast<int>(std::ranges::count(party, role, [](const auto& member) { return member->role(); }));
}

// Tanks care for health and defense, all others for attack.
double WorthOfAttack(CharacterRole role) { return role == CharacterRole::Tank ? 0.3 : 0.6; }

double WorthOfEffect(CharacterItemEffect effect, double value, const Tamer::Critter& wearer) {
	using enum CharacterItemEffect;
	const double forAttack = WorthOfAttack(wearer->role());
	const double forHealth = 1 - forAttack;
	const auto shareOf = [&](CharacterStat stat) { return value / wearer->stats().At(stat).baseValue(); };
	switch (effect) {
	case FlatAttack: return forAttack * shareOf(CharacterStat::Attack);
	case FlatHealth: return forHealth * shareOf(CharacterStat::HP);
	case FlatDefense: return forHealth * shareOf(CharacterStat::Defense) / 2;
	case AttackPercentage: return forAttack * value / 100;
	case HealthPercentage: return forHealth * value / 100;
	case DefensePercentage: return forHealth * value / 200;
	case FlatSpeed: return forAttack * value / 100;
	case FlatCriticalChance: return forAttack * value / 200;
	default: return value / 1000;
	}
}

} // namespace

// Fills the places, makes the one exchange that helps most, and puts the sturdiest in front.
void Tamer::ArrangeParty() {
	const IRosterReader& roster = Get<IRosterReader>();
	RosterService& service = Get<RosterService>();
	if (Get<IGameplayReader>().partyLockedBinder().value()) return;
	const auto lockedPlaces = [&] { return roster.lockedPartySlotsChangedBinder().value(); };
	if (lockedPlaces() > 0 && Amount(ItemType::HardCurrency) >= service.GetPartySlotCost())
		service.TryPurchasePartySlot();

	const Team before = Members();
	Team party = before;
	const bool hasFreePlace = std::ssize(before) < Defines::MaxPartySlots - lockedPlaces();
	double best = WorthOfParty(before) * (1 + SmallestPartyGain);
	Critter leaving, joining;
	for (const Critter& candidate : Bench()) {
		for (std::size_t place = 0; place < (hasFreePlace ? 1 : before.size()); ++place) {
			Team tried = before;
			if (hasFreePlace) tried.insert(tried.begin(), nullptr);
			const Critter replaced = std::exchange(tried[place], candidate);
			if (const double worth = WorthOfParty(tried); worth > best)
				std::tie(party, best, leaving, joining) = std::tuple(tried, worth, replaced, candidate);
		}
	}
	std::ranges::stable_sort(party, std::greater(), [this](const Critter& member) {
		const CharacterInformation& species = member->information();
		return std::pair(species.range == CharacterRange::Melee, species.hp * (1 + Advantage(member)));
	});
	if (party == before) return;
	std::vector<std::string> ids;
	for (const Critter& member : party) ids.push_back(member->uniqueId());
	service.SetParty(ids);
	if (leaving) HandOverRelics(leaving, joining);
}

double Tamer::WorthOfParty(const Team& party) {
	double worth = 0;
	Traits traits{};
	for (const Critter& member : party) {
		int skillRanks = 0;
		for (const auto& skill : member->skills()) skillRanks += skill ? skill->skillRank() : 0;
		const CharacterInformation& species = member->information();
		const double forAttack = WorthOfAttack(member->role());
		worth += std::pow(WorthOfRank, Maturity(member)) * std::pow(species.attack, forAttack) *
			std::pow(species.hp, 1 - forAttack) * (1 + Advantage(member) + WorthOfSkillRank * skillRanks);
		traits |= member->traits();
	}
	// One of each is a help, and a second does no harm; a party full of them hurts nobody.
	const auto bonus = [&](CharacterRole role, double first) {
		const int others = Count(party, role) - 1;
		return others < 0 ? 0 : first * (1 - others * others);
	};
	return worth *
		(1 + bonus(CharacterRole::Tank, WorthOfTank) + bonus(CharacterRole::Support, WorthOfSupport) +
			WorthOfFurtherTrait * std::popcount(static_cast<unsigned>(traits)));
}

// Over the boss that holds the party up: above 0 for one who hits it harder than it is hit.
double Tamer::Advantage(const Critter& critter) {
	const auto multiplier = [this](Traits attacker, Traits target) {
		return BattleFormulas::AffinityMultiplier(attacker, target, Get<IAffinityProvider>(), Get<Economy>());
	};
	return (multiplier(critter->traits(), fearedTraits) - multiplier(fearedTraits, critter->traits())) / 2;
}

void Tamer::HandOverRelics(const Critter& from, const Critter& to) {
	CharacterService& characters = Get<CharacterService>();
	for (const auto& [slot, relic] : from->instance()->characterEquipment()) {
		std::int64_t cost = 0;
		if (!relic || !characters.UnEquipCharacterEquipment(from->uniqueId(), *relic, true, cost)) continue;
		if (!to->equipment().At(slot)) characters.EquipCharacterEquipment(*to->instance(), *relic);
	}
}

// A relic that helps somebody is put on. Of those that would once they are upgraded, the most promising are kept; the
// others are sold.
void Tamer::Dress() {
	const Team members = Members();
	std::vector<std::pair<double, Relic>> promising;
	for (const Relic& relic : Get<IEquipmentsReader>().GetAllEquipments()) {
		const auto gainOf = [&](const Critter& member, bool onceUpgraded) {
			return WorthOfOutfit(member, relic.get(), onceUpgraded) - WorthOfOutfit(member, nullptr, onceUpgraded);
		};
		const auto promiseFor = [&](const Critter& member) { return gainOf(member, true); };
		const Critter wearer = std::ranges::max(members, {}, promiseFor);
		const bool isSlotEmpty = !wearer->equipment().At(relic->equipmentType());
		if (gainOf(wearer, false) > 0 && (isSlotEmpty || promiseFor(wearer) >= SmallestOutfitGain))
			Get<CharacterService>().EquipCharacterEquipment(*wearer->instance(), *relic);
		else if (promiseFor(wearer) < SmallestOutfitGain || relic->level() == Defines::MaxEquipmentLevel)
			Apply(Get<EquipmentService>().Sell(relic->uniqueId()));
		else
			promising.emplace_back(promiseFor(wearer) * (1 + relic->level()), relic);
	}
	std::ranges::stable_sort(promising, std::greater(), [](const auto& entry) { return entry.first; });
	for (std::size_t i = KeptRelics; i < promising.size(); ++i)
		Apply(Get<EquipmentService>().Sell(promising[i].second->uniqueId()));
	nextRelic = promising.empty() ? nullptr : promising.front().second;
}

// With `tried` in place of the piece in its slot. Pieces of a set that is not complete yet count a little.
double Tamer::WorthOfOutfit(const Critter& wearer, const ICharacterEquipmentInstance* tried, bool onceUpgraded) {
	double worth = 0;
	std::map<EquipmentSet::SetEffect, int> pieces;
	for (const auto& [slot, worn] : wearer->instance()->characterEquipment()) {
		const ICharacterEquipmentInstance* relic = tried && tried->equipmentType() == slot ? tried : worn.get();
		if (!relic) continue;
		CharacterEquipmentInstance piece(*relic);
		if (onceUpgraded) {
			piece.SetLevel(Defines::MaxEquipmentLevel);
			piece.effects().clear();
			worth += WorthOfRelicRarity * (relic->rank() + static_cast<int>(relic->rarity()));
		}
		const auto values = Get<EquipmentBalanceManager>().GetItemEffectValues(piece);
		for (const CharacterItemEffect effect : ValuesOf<CharacterItemEffect>())
			worth += WorthOfEffect(effect, values.at(static_cast<std::size_t>(effect)), wearer);
		++pieces[relic->set()];
	}
	for (const auto& [set, count] : pieces) {
		if (std::ranges::count(WeakSets, set) > 0) continue;
		const int needed = Get<EquipmentInfoManager>().GetSetByEffect(set)->neededAmount;
		const int loose = count % needed;
		worth += WorthOfSetPiece * (count - loose + std::max(loose - 1, 0) / 2.0);
	}
	return worth;
}

// The lowest first, as those are the cheapest. The last upgrades mostly fail, so a successor comes before them.
void Tamer::UpgradeRelics() {
	for (int level = 0; level < Defines::MaxEquipmentLevel; ++level) {
		if (level == LikelyUpgrades && nextRelic && nextRelic->level() < Defines::MaxEquipmentLevel) {
			const auto stored = Make<EquipmentHandler>(nextRelic, nullptr, nullptr, nullptr);
			TryUpgrade(stored, nullptr, std::max(nextRelic->level() + 1, LikelyUpgrades / 2));
			return;
		}
		for (const Critter& member : Members()) {
			for (const EquipmentType slot : ValuesOf<EquipmentType>()) {
				const auto worn = slot == EquipmentType::Undefined ? nullptr : member->equipment().At(slot);
				if (worn && !TryUpgrade(worn, member, level + 1)) return;
			}
		}
	}
}

// False when the coins run out first. Those for the dearest skill stay.
bool Tamer::TryUpgrade(const std::shared_ptr<EquipmentHandler>& relic, const Critter& wearer, int level) {
	const Economy& economy = Get<Economy>();
	const std::int64_t price = economy.EquipmentUpgradePrice(relic->equipmentInstance()->rank());
	while (relic->equipmentInstance()->level() < level) {
		std::int64_t forSkill = 0;
		for (const Critter& member : Members()) {
			if (PupilOf(member->id()))
				forSkill = std::max<std::int64_t>(forSkill, economy.SkillUpCost(member->rarity()));
		}
		if (!(level <= SureUpgrades ? HasCoins(price) : HasSpareCoins(price + forSkill))) return false;
		Get<EquipmentService>().TryUpgradingItem(relic, wearer, {}, true).result();
	}
	return true;
}
