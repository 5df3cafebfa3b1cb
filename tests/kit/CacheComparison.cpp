#include "kit/CacheComparison.h"

#include "base/text/Format.h"
#include "engine/injection/Container.h"
#include "game/badges/BadgeDexEntry.h"
#include "game/critters/CharacterInstance.h"
#include "game/dex/CritterDexEntry.h"
#include "game/dex/IDexReader.h"
#include "game/dungeons/DungeonProgress.h"
#include "game/dungeons/IDungeonReader.h"
#include "game/equipment/IEquipmentsWriter.h"
#include "game/features/IFeaturesUnlockReader.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/quests/IQuestsReader.h"
#include "game/quests/QuestData.h"
#include "game/requests/BackendBroker.h"
#include "game/rewards/RewardPack.h"
#include "game/roster/IRosterWriter.h"
#include "game/save/BadgeDexStorage.h"
#include "game/save/CritterDexStorage.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/DungeonStorage.h"
#include "game/save/FeaturesUnlockStorage.h"
#include "game/save/InventoryStorage.h"
#include "game/save/PlayerStorage.h"
#include "game/save/QuestsStorage.h"
#include "game/save/RosterStorage.h"
#include "game/save/StoreStorage.h"
#include "game/save/TutorialStorage.h"
#include "game/store/IStoreWriter.h"
#include "game/store/StoreProductInstanceV2.h"
#include "game/tutorials/ITutorialReader.h"

namespace {

std::string Describe(const CharacterEquipmentInstance& relic) {
	std::string text = Format(
		"{0} {1} level {2} {3}", relic.uniqueId(), relic.itemId(), relic.level(), relic.mainEffect());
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
		CompareCampaign();
		CompareDungeons();
		CompareQuests();
		CompareUnlocks();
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
			if (!Equals(product->purchaseData(), purchase))
				Compare(id, ToJson(product->purchaseData()), ToJson(purchase));
			if (!product->watchedAdsCount()) continue;
			const auto ads = saved.adsCooldowns.ValueOr(product->adsPlacement(), std::make_shared<WatchedAdsCount>());
			Compare(id, ToJson(*product->watchedAdsCount()), ToJson(*ads));
		}
		Compare("critter slots", ToJson(store.unlockedCharacterSlots()), ToJson(saved.unlockedCharacterSlots));
		Compare("relic slots", ToJson(store.unlockedEquipmentSlots()), ToJson(saved.unlockedEquipmentSlots));
	}

	void CompareCampaign() {
		const IPlayerCacheReader& player = Get<IPlayerCacheReader>();
		const PlayerStorage& saved = Saved<PlayerStorage>();
		Compare("highest stage", player.highestAchievedStage(), saved.highestAchievedStage);
		Compare("stage", player.currentStage(), saved.currentStage);
		Compare("progress", player.progressInLatestStage(), saved.progressInLatestArea);
	}

	void CompareDungeons() {
		const IDungeonReader& dungeons = Get<IDungeonReader>();
		Compare("dungeons played", dungeons.totalDungeonsPlayed(), Saved<DungeonStorage>().totalDungeonsPlayed);
		for (const auto& [id, saved] : Saved<DungeonStorage>().dungeonProgressMap) {
			const auto shown = dungeons.GetDungeonProgress(id);
			Compare(id, shown ? shown->currentLevel : -1, saved->currentLevel);
		}
	}

	void CompareQuests() {
		const IQuestsReader& quests = Get<IQuestsReader>();
		const QuestsStorage& saved = Saved<QuestsStorage>();
		Compare("quests", ToJson(quests.GetDailyQuestsProgress()), ToJson(saved.dailyQuestsProgress));
		Compare("final quest", quests.GetFinalQuestRewardCollected(), saved.dailyQuestsFinalRewardClaimed);
	}

	void CompareUnlocks() {
		const IFeaturesUnlockReader& features = Get<IFeaturesUnlockReader>();
		const FeaturesUnlockStorage& unlocks = Saved<FeaturesUnlockStorage>();
		for (const FeatureType type : ValuesOf<FeatureType>()) {
			Compare(NameOf(type), features.IsFeatureUnlocked(type), unlocks.unlockedFeatures.Contains(type));
			Compare(NameOf(type), features.IsRewardCollected(type), unlocks.collectedRewards.Contains(type));
		}
		const ITutorialReader& tutorials = Get<ITutorialReader>();
		const TutorialStorage& saved = Saved<TutorialStorage>();
		Compare("free skill", tutorials.freeSkillPurchased(), saved.freeSkillPurchased);
		Compare("free breeding", tutorials.freeBreeded(), saved.freeBreeded);
		Compare("first capture", tutorials.firstCritterCaptured(), saved.firstCritterCaptured);
		Compare("free dungeon", tutorials.freeDungeonPlayed(), saved.freeDungeonPlayed);
		Compare("evolution gift", tutorials.evolutionConsumablesClaimed(), saved.evolutionConsumablesClaimed);
		for (const auto& [id, step] : saved.tutorials) Compare(id, tutorials.GetTutorialStep(id), step);
	}

	Scope& scope;
	std::string differences;
};

} // namespace

std::string CompareCachesWithSave(Scope& scope) { return Comparison(scope).Run(); }
