#include "game/fuzz/RandomPlayer.h"

#include "game/badges/BadgeRepository.h"
#include "game/breeding/BreedingService.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/critters/OfferingXpHelper.h"
#include "game/critters/UpgradeOffering.h"
#include "game/data/Economy.h"
#include "game/dex/DexService.h"
#include "game/dex/IDexReader.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/EquipmentService.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/rewards/RewardPack.h"
#include "game/roster/CharacterService.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/RosterService.h"
#include "game/rules/Defines.h"
#include "game/skills/NewSkillHandler.h"
#include "game/store/IStoreReader.h"
#include "game/store/StoreProductInstanceV2.h"
#include "game/store/StoreRepository.h"
#include "game/store/StoreService.h"
#include "game/tutorials/ITutorialReader.h"

#include <algorithm>

// The moves about critters, relics, the dex and the store.

namespace {

constexpr ItemType Coins = ItemType::SoftCurrency;
constexpr ItemType Gems = ItemType::HardCurrency;

std::vector<UpgradeOffering> Offer(const std::vector<std::shared_ptr<NewCharacterHandler>>& critters) {
	std::vector<UpgradeOffering> offerings;
	for (const auto& critter : critters) offerings.emplace_back(Guid::New(), critter);
	return offerings;
}

std::vector<std::shared_ptr<EquipmentHandler>> WornBy(const NewCharacterHandler& critter) {
	std::vector<std::shared_ptr<EquipmentHandler>> worn;
	for (const auto& [slot, relic] : critter.equipment()) {
		if (relic) worn.push_back(relic);
	}
	return worn;
}

bool WearsAnything(const NewCharacterHandler& critter) { return !WornBy(critter).empty(); }

} // namespace

void RandomPlayer::LevelUp() {
	const Economy& economy = Get<Economy>();
	const Critter target = AnyCritter();
	const Critters food = PickCritters(Below(2));
	const auto treat = AnyOf<ItemType>({ItemType::XpConsumable1, ItemType::XpConsumable3});
	const RosterService::Items treats{{treat, Below(3)}};
	std::vector<std::shared_ptr<ICharacterInstance>> records;
	for (const Critter& critter : food) records.push_back(critter->instance());
	const std::uint8_t cap = Get<IRosterReader>().levelCap();
	const auto preview = target->CloneInstance();
	preview->AddXp(OfferingXpHelper::CalculateOfferingXp(economy, records, treats), economy, cap);

	const bool isAllowed = AreSpare(food, target) && target->level() < std::min(target->maxLevel(), cap) &&
		Has(treat, treats.At(treat)) && Has(Coins, economy.LevelUpCost(records, treats));
	Request(isAllowed, Taking(food),
		[&] { Get<RosterService>().UpgradeCharacterLevel(preview->level(), target, records, treats); });
}

void RandomPlayer::RankUp() {
	const Critter target = AnyCritter();
	const int rank = target->rank();
	if (rank >= Defines::MaxCritterRank) return;
	const Critters food = PickCritters(Below(3), [&](const auto& other) { return other.rank() == rank || OneIn(20); });
	const auto item = AnyOf<ItemType>({ItemType::RankUpConsumable3, ItemType::RankUpConsumable5});
	const std::int64_t items = std::max<std::int64_t>(rank + 1 - std::ssize(food), 0) + OneIn(10);
	std::vector<UpgradeOffering> offerings = Offer(food);
	offerings.insert(offerings.end(), static_cast<std::size_t>(items), {Guid::New(), item});

	const bool isAllowed = AreSpare(food, target) && std::ssize(offerings) == rank + 1 &&
		std::ranges::all_of(food, [&](const Critter& other) { return other->rank() == rank; }) &&
		(items == 0 || GetRank(item) >= rank) && Has(item, items) && Has(Coins, Get<Economy>().RankUpCost(rank));
	Request(isAllowed, Taking(food), [&] {
		bool isNewEvolution = false;
		Get<RosterService>().UpgradeCharacterRank(target, offerings, isNewEvolution);
	});
}

void RandomPlayer::SkillUp() {
	const Critter target = AnyCritter();
	const Critters food = PickCritters(1 + Below(2),
		[&](const auto& other) { return (&other != target.get() && other.id() == target->id()) || OneIn(100); });
	if (food.empty()) return;
	std::int64_t room = 0;
	for (const auto& skill : target->AllUpgradeableSkills()) room += Defines::MaxSkillRank - skill->skillRank();

	const bool isAllowed = AreSpare(food, target) && room >= std::ssize(food) &&
		std::ranges::all_of(food, [&](const Critter& other) { return other->id() == target->id(); }) &&
		Has(Coins, std::ssize(food) * Get<Economy>().SkillUpCost(target->rarity()));
	Request(isAllowed, Taking(food),
		[&] { Get<RosterService>().UpgradeCharacterSkills(target, Offer(food), {}).result(); });
}

void RandomPlayer::UnlockSkill() {
	const Critter target = AnyCritter();
	const int slot = Below(std::ssize(target->skills()));
	const std::int64_t cost = Get<ITutorialReader>().freeSkillPurchased() ? Get<Economy>().SkillUnlockCost(slot) : 0;
	Request(!target->skills()[static_cast<std::size_t>(slot)]->isPurchased() && Has(Coins, cost), {}, [&] {
		if (const auto reveal = Get<CharacterService>().UnlockSkill(target->uniqueId(), slot)) reveal();
	});
}

void RandomPlayer::ArrangeParty() {
	const int slots = Defines::MaxPartySlots - Get<IRosterReader>().lockedPartySlotsChangedBinder().value();
	Ids party = IdsOf(PickCritters(1 + Below(slots)));
	const bool isSpoilt = party.size() < Defines::MaxPartySlots && OneIn(4);
	if (isSpoilt) party.push_back(OneIn(2) ? party.front() : "nobody");
	Request(!isSpoilt, {}, [&] { Get<RosterService>().SetParty(party); });
}

void RandomPlayer::Lock() {
	Request(true, {}, [&] {
		Get<CharacterService>().SetCharacterLocked(AnyCritter()->uniqueId(), OneIn(4));
		Get<RosterService>().RemoveCrittersNewBadge();
	});
}

void RandomPlayer::SellCritters() {
	const Critters critters = PickCritters(1 + Below(Get<IRosterReader>().rosterSize() / 8 + 1));
	Request(AreSpare(critters, nullptr), Taking(critters),
		[&] { Show(Get<RosterService>().SellCritters(IdsOf(critters))); });
}

void RandomPlayer::Expand() {
	const IRosterReader& roster = Get<IRosterReader>();
	if (OneIn(2)) {
		return Request(roster.lockedPartySlotsChangedBinder().value() > 0, {},
			[&] { Get<RosterService>().TryPurchasePartySlot(); });
	}
	const int bought = roster.rosterExpansionsBinder().value();
	Request(bought < Get<Economy>().MaxRosterExpansions() && Has(Coins, Get<Economy>().RosterExpansionCost(bought)), {},
		[&] { Get<RosterService>().PurchaseRosterIncrease(); });
}

void RandomPlayer::Breed() {
	const Critters pair = PickCritters(2);
	if (pair.size() < 2 || !HasRoom()) return;
	const bool isAllowed = pair[0]->gender() != pair[1]->gender() &&
		pair[0]->BreedingTimer() + pair[1]->BreedingTimer() == TimeSpan::Zero &&
		(!Get<ITutorialReader>().freeBreeded() || Has(Coins, Get<Economy>().BreedCost()));
	Request(isAllowed, {.gives = true}, [&] { Get<BreedingService>().Breed(pair[0], pair[1], {}).result(); });
}

void RandomPlayer::Equip() {
	const Relic relic = AnyOf(Get<IEquipmentsReader>().GetAllEquipments());
	if (!relic) return;
	const Critter wearer = OneIn(2) ? Leader() : AnyCritter();
	Request(true, {}, [&] { Get<CharacterService>().EquipCharacterEquipment(*wearer->instance(), *relic); });
}

void RandomPlayer::TakeOff() {
	const Critter wearer = AnyOf(PickCritters(1, WearsAnything));
	if (!wearer) return;
	const Relic relic = AnyOf(WornBy(*wearer))->equipmentInstance();
	if (OneIn(3)) {
		return Request(true, {.takes = {relic->uniqueId()}},
			[&] { Get<CharacterService>().DestroyCharacterEquipment(wearer->uniqueId(), *relic); });
	}
	std::int64_t cost = 0;
	Request(
		true, {}, [&] { Get<CharacterService>().UnEquipCharacterEquipment(wearer->uniqueId(), *relic, true, cost); });
}

void RandomPlayer::UpgradeRelic() {
	const Critter wearer = OneIn(2) ? AnyOf(PickCritters(1, WearsAnything)) : nullptr;
	const auto worn = wearer ? AnyOf(WornBy(*wearer)) : nullptr;
	const Relic relic = worn ? worn->equipmentInstance() : AnyOf(Get<IEquipmentsReader>().GetAllEquipments());
	if (!relic) return;
	const auto handler = worn ? worn : Make<EquipmentHandler>(relic, nullptr, nullptr, nullptr);
	const bool isAllowed = relic->level() < Defines::MaxEquipmentLevel &&
		Has(Coins, Get<Economy>().EquipmentUpgradePrice(relic->rank()));
	Request(isAllowed, {}, [&] { Get<EquipmentService>().TryUpgradingItem(handler, wearer, {}, true).result(); });
}

void RandomPlayer::SellRelics() {
	const auto relics = Get<IEquipmentsReader>().GetAllEquipments();
	if (relics.empty()) return;
	Ids ids;
	for (int left = Below(std::ssize(relics) / 10 + 1); left >= 0; --left) ids.push_back(AnyOf(relics)->uniqueId());
	OrderedSet<std::string> distinct;
	Request(std::ranges::all_of(ids, [&](const std::string& id) { return distinct.Add(id); }), {.takes = ids}, [&] {
		EquipmentService& service = Get<EquipmentService>();
		service.Inspect(AnyOf(relics)->uniqueId());
		Show(ids.size() == 1 ? service.Sell(ids[0]) : service.SellMany(ids));
	});
}

void RandomPlayer::CollectDexReward() {
	const Critter critter = AnyCritter();
	Request(!Get<IDexReader>().IsRewardCollected(critter->id(), critter->age()), {},
		[&] { Show(Get<DexService>().TryCollectReward(critter->id(), critter->age())); });
}

void RandomPlayer::CollectBadge() {
	BadgeRepository::Badges badges = Get<BadgeRepository>().badgeInformationList;
	std::erase_if(badges, [&](const auto& badge) { return !Get<IDexReader>().IsBadgeUnlocked(badge->id); });
	const auto badge = AnyOf(badges);
	if (!badge) return;
	const int tier = Below(badge->tierCount());
	Request(Get<DexService>().CanCollectBadgeTier(badge->id, tier), {},
		[&] { Show(Get<DexService>().TryCollectBadgeTierReward(badge->id, tier)); });
}

void RandomPlayer::Buy() {
	StoreService& store = Get<StoreService>();
	const auto product = Get<IStoreReader>().GetProductInstance(AnyOf(Get<StoreRepository>().products)->productId);
	const bool hasCritter = std::ranges::any_of(
		product->content()->list(), [](const auto& reward) { return reward->rewardType == RewardType::Character; });
	const bool canTake = product->AvailableInStore(clock.now) && (!hasCritter || HasRoom());
	if (product->priceType() == ProductPriceType::HardCurrency && product->purchaseLimit() == 0 && OneIn(3)) {
		return Request(canTake && Has(Gems, 2 * product->value()), {.gives = true},
			[&] { store.BuyManyProducts({product, product}, ConsumeSource::ContextualOutOfResourcesPurchase); });
	}
	const bool canPay = product->priceType() == ProductPriceType::None ||
		store.CanWatchRewardedAdsForProduct(*product) || Has(ToCurrencyType(product->priceType()), product->value());
	Request(canTake && canPay, {.gives = true}, [&] { store.BuyProduct(product).result(); });
}

void RandomPlayer::Restock() {
	using enum StoreSection;
	StoreService& store = Get<StoreService>();
	const auto section = AnyOf<StoreSection>({RotatingCharacters, RotatingEquipments, RotatingConsumables});
	Request(store.SectionIsOutdated(section) || Has(Gems, Get<StoreRepository>().storeForcedRotationCost), {}, [&] {
		store.BuyStoreSectionRotation(section).result();
		store.UnlockSlot(section, Below(6));
	});
}
