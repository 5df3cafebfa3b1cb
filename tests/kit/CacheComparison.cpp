#include "kit/CacheComparison.h"

#include "base/text/Format.h"
#include "engine/injection/Container.h"
#include "game/badges/BadgeDexEntry.h"
#include "game/critters/CharacterInstance.h"
#include "game/dex/CritterDexEntry.h"
#include "game/dex/IDexReader.h"
#include "game/equipment/IEquipmentsWriter.h"
#include "game/requests/BackendBroker.h"
#include "game/rewards/RewardPack.h"
#include "game/roster/IRosterWriter.h"
#include "game/save/BadgeDexStorage.h"
#include "game/save/CritterDexStorage.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/InventoryStorage.h"
#include "game/save/RosterStorage.h"
#include "game/save/StoreStorage.h"
#include "game/store/IStoreWriter.h"
#include "game/store/StoreProductInstanceV2.h"

namespace {

std::string Describe(const CharacterEquipmentInstance& relic) {
	std::string text = Format("{0} {1} level {2} {3}", relic.uniqueId(), relic.itemId(), relic.level(), relic.mainEffect());
	for (const auto* effect : relic.secondaryEffects()) {
		text += Format(" {0}/{1}/{2}", effect->effect(), effect->effectLevel(), effect->unlocked());
	}
	return text;
}

std::string Describe(const CharacterInstance& critter) {
	std::string text = Format("{0} {1} rank {2} level {3} xp {4} locked {5} bred {6}", critter.informationId(),
		critter.gender(), critter.rank(), critter.level(), critter.xp(), critter.isLocked(), critter.breedCount());
	if (critter.gender() == Gender::Female) text += Format(" at {0}", critter.lastBreed());
	for (const auto& skill : critter.skills()) {
		text += Format(", {0} {1} {2}", skill->skillId(), skill->state(), skill->skillRank());
	}
	for (const auto& [slot, relic] : critter.items()) {
		if (relic) text += ", " + Describe(*relic);
	}
	return text;
}

std::string Describe(const CritterDexEntry& entry) {
	return Format("{0} {1} {2} {3}", entry.babyCaptured, entry.adultCaptured, entry.babyRewardCollected,
		entry.adultRewardCollected);
}

std::string Describe(const BadgeDexEntry& entry) {
	return Format("{0} {1}", entry.currentScore, ToJson(entry.collectedTiers));
}

class Comparison {
public:
	explicit Comparison(Scope& scope) : scope(scope) {}

	std::string Run() {
		CompareWallet();
		CompareRoster();
		CompareRelics();
		CompareDex();
		CompareStore();
		return differences;
	}

private:
	template<class T>
	T& Get() {
		return scope.Reference<T>();
	}
	template<class Storage>
	Storage& Saved() {
		return *Get<DataPersistenceService>().Load<Storage>();
	}
	template<class Shown, class InSave>
	void Compare(std::string_view what, const Shown& shown, const InSave& saved) {
		if (shown != saved) differences += Format("{0}: shown {1}, saved {2}\n", what, shown, saved);
	}
	// An entry that one side lacks counts as an empty one.
	template<class Entry>
	void CompareEntries(const OrderedMap<std::string, std::shared_ptr<Entry>>& shown,
		const OrderedMap<std::string, std::shared_ptr<Entry>>& saved) {
		const auto empty = std::make_shared<Entry>();
		for (const auto& [id, entry] : shown) Compare(id, Describe(*entry), Describe(*saved.ValueOr(id, empty)));
		for (const auto& [id, entry] : saved) {
			if (!shown.Contains(id)) Compare(id, Describe(*empty), Describe(*entry));
		}
	}

	void CompareWallet() {
		for (const auto& [type, amount] : Get<IBrokerReader>().GetWallet()) {
			Compare(NameOf(type), amount, Get<BackendBroker>().Get(type));
			if (amount < 0) differences += NameOf(type) + " is negative\n";
		}
	}

	void CompareRoster() {
		const IRosterWriter& roster = Get<IRosterWriter>();
		const RosterStorage& saved = Saved<RosterStorage>();
		Compare("critters", roster.rosterSize(), std::ssize(saved.characters));
		for (const auto& [id, critter] : saved.characters) {
			const auto shown = roster.GetMemberInstance(id);
			Compare("critter", shown ? Describe(*shown) : "none", Describe(*critter));
			if (shown == critter) differences += "cache and save share a critter\n";
		}
		for (std::size_t slot = 0; slot < saved.partyMembers.size(); ++slot) {
			Compare("party", roster.partyMembers()[slot], saved.partyMembers[slot].value_or(""));
		}
		Compare("locked slots", roster.lockedPartySlotsChangedBinder().value(), saved.lockedPartySlots);
		Compare("expansions", roster.rosterExpansionsBinder().value(), saved.rosterExpansions);
		Compare("level cap", roster.levelCap(), saved.levelCap);
	}

	void CompareRelics() {
		const IEquipmentsWriter& relics = Get<IEquipmentsWriter>();
		const InventoryStorage::Equipment& saved = Saved<InventoryStorage>().equipments;
		Compare("relics", relics.totalStoredEquipments(), std::ssize(saved));
		std::int32_t newRelics = 0;
		for (const auto& each : relics.GetAllEquipments()) {
			const auto shown = relics.GetInstance(each->uniqueId());
			const auto relic = saved.ValueOr(shown->uniqueId(), nullptr);
			Compare("relic", Describe(*shown), relic ? Describe(*relic) : "none");
			if (shown == relic) differences += "cache and save share a relic\n";
			newRelics += relic && relic->isNew();
		}
		Compare("new relics", relics.totalNewItemsBinder().value(), newRelics);
	}

	void CompareDex() {
		CompareEntries(Get<IDexReader>().cacheData(), Saved<CritterDexStorage>().entries);
		CompareEntries(Get<IDexReader>().badgeCacheData(), Saved<BadgeDexStorage>().entries);
	}

	void CompareStore() {
		IStoreWriter& store = Get<IStoreWriter>();
		const StoreStorage& saved = Saved<StoreStorage>();
		Compare("products", store.products().size(), saved.storeRewards.size());
		for (const auto& [id, product] : store.products()) {
			Compare(id, product->content()->GetStableHashCode(), saved.storeRewards.At(id)->GetStableHashCode());
			const StorePurchaseData& purchase = *saved.purchases.At(product->productData().GetPurchaseId());
			if (!Equals(product->purchaseData(), purchase)) Compare(id, ToJson(product->purchaseData()), ToJson(purchase));
			if (!product->watchedAdsCount()) continue;
			const auto ads = saved.adsCooldowns.ValueOr(product->adsPlacement(), std::make_shared<WatchedAdsCount>());
			Compare(id, ToJson(*product->watchedAdsCount()), ToJson(*ads));
		}
		Compare("critter slots", ToJson(store.unlockedCharacterSlots()), ToJson(saved.unlockedCharacterSlots));
		Compare("relic slots", ToJson(store.unlockedEquipmentSlots()), ToJson(saved.unlockedEquipmentSlots));
	}

	Scope& scope;
	std::string differences;
};

} // namespace

std::string CompareCachesWithSave(Scope& scope) { return Comparison(scope).Run(); }
