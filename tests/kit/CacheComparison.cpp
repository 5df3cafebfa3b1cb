/*
 * Finds where the caches that the game shows differ from the save, as text with one line per
 * difference. CompareCachesWithSave() runs a Comparison over a scope, which takes one feature
 * after another, reads its cache through the feature's interface and its storage from the
 * persistence service, and adds to a common string. Single values go through Compare(), whole
 * records through CompareRecords(), which asks the Agree() overloads whether they match. An empty
 * result means that nothing compared here differs.
 */
#include "kit/CacheComparison.h"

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
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/BadgeDexStorage.h"
#include "game/save/storages/CritterDexStorage.h"
#include "game/save/storages/DungeonStorage.h"
#include "game/save/storages/FeaturesUnlockStorage.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/QuestsStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "game/save/storages/StoreStorage.h"
#include "game/save/storages/TutorialStorage.h"
#include "game/store/IStoreWriter.h"
#include "game/store/StoreProductInstanceV2.h"
#include "game/tutorials/ITutorialReader.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/injection/Container.h"

#include <algorithm>
#include <tuple>

namespace {

// Serves types without an overload of their own. An overload has to stand above CompareRecords(),
// because a template does not see functions of this namespace that are declared after it.
template<class T>
bool Agree(const T& shown, const T& saved) {
	return Equals(shown, saved);
}

bool Agree(const CharacterEquipmentInstance& shown, const CharacterEquipmentInstance& saved) {
	const auto facts = [](const CharacterEquipmentInstance& relic) {
		return std::tuple<std::string_view, std::string_view, int, bool, CharacterItemEffect>(
			relic.uniqueId(), relic.itemId(), relic.level(), relic.isNew(), relic.mainEffect());
	};
	const auto effect = [](const ICharacterItemEffectInstance* each) {
		return std::tuple(each->effect(), each->effectLevel(), each->unlocked());
	};
	// Secondary effects have to match in order as well as in content.
	return facts(shown) == facts(saved) &&
		std::ranges::equal(shown.secondaryEffects(), saved.secondaryEffects(), {}, effect, effect);
}

bool Agree(const CharacterInstance& shown, const CharacterInstance& saved) {
	const auto facts = [](const CharacterInstance& critter) {
		return std::tuple(std::string_view(critter.informationId()), critter.gender(), critter.rank(), critter.level(),
			critter.xp(), critter.isLocked(), critter.breedCount(),
			critter.gender() == Gender::Female ? critter.lastBreed() : 0);
	};
	const auto skill = [](const std::shared_ptr<CharacterSkillInstance>& each) {
		return std::tuple(std::string_view(each->skillId()), each->state(), each->skillRank());
	};
	const auto isWornAlike = [&](const auto& slot) {
		const auto relic = saved.items().At(slot.key);
		// Two relics are compared by content. Otherwise at least one place is empty, and comparing
		// the pointers holds only if both are.
		return slot.value && relic ? Agree(*slot.value, *relic) : slot.value == relic;
	};
	return facts(shown) == facts(saved) && std::ranges::equal(shown.skills(), saved.skills(), {}, skill, skill) &&
		std::ranges::all_of(shown.items(), isWornAlike);
}

bool Agree(const CritterDexEntry& shown, const CritterDexEntry& saved) {
	const auto facts = [](const CritterDexEntry& entry) {
		return std::tie(entry.babyCaptured, entry.adultCaptured, entry.babyRewardCollected, entry.adultRewardCollected);
	};
	return facts(shown) == facts(saved);
}

bool Agree(const BadgeDexEntry& shown, const BadgeDexEntry& saved) {
	return shown.currentScore == saved.currentScore && shown.collectedTiers == saved.collectedTiers;
}

// Compares each feature's cache with its storage in the save, and collects one line per difference.
class Comparison {
public:
	explicit Comparison(Scope& scope) : scope(scope) {}

	// The order of the calls is the order of the lines. A second run would add to the same string,
	// so each comparison needs a new object.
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
	template<class T>
	void CompareRecords(std::string_view what, const T& shown, const T& saved) {
		// A record cannot disagree with itself, so a change to the cache would reach the save
		// unnoticed.
		if (&shown == &saved) differences += Format("{0}: cache and save share one record\n", what);
		// Agree() decides; JSON is made only for records that differ, to show both in the line.
		if (!Agree(shown, saved)) Compare(what, ToJson(shown), ToJson(saved));
	}
	// An entry that is missing on one side counts as empty.
	template<class Entry>
	void CompareEntries(const OrderedMap<std::string, std::shared_ptr<Entry>>& shown,
		const OrderedMap<std::string, std::shared_ptr<Entry>>& saved) {
		// A default entry stands for the missing one, so an entry in which nothing has happened
		// yet matches its absence.
		const auto empty = std::make_shared<Entry>();
		for (const auto& [id, entry] : shown) CompareRecords(id, *entry, *saved.ValueOr(id, empty));
		for (const auto& [id, entry] : saved) {
			// Ids in the cache were handled by the first loop, so only those missing from it are
			// left.
			if (!shown.Contains(id)) CompareRecords(id, *empty, *entry);
		}
	}

	void CompareWallet() {
		// Walks the cache's wallet, so an amount held only by the backend is not looked at.
		for (const auto& [type, amount] : Get<IBrokerReader>().GetWallet()) {
			Compare(NameOf(type), amount, Get<BackendBroker>().Get(type));
			if (amount < 0) differences += NameOf(type) + " is negative\n";
		}
	}

	void CompareRoster() {
		const IRosterWriter& roster = Get<IRosterWriter>();
		const RosterStorage& saved = Saved<RosterStorage>();
		// With equal counts and every saved critter found below, the cache can hold no extra one.
		Compare("critters", roster.rosterSize(), std::ssize(saved.characters));
		for (const auto& [id, critter] : saved.characters) {
			const auto shown = roster.GetMemberInstance(id);
			// A critter missing from the cache gets a line of its own, and its content is then not
			// compared.
			Compare(id, shown != nullptr, true);
			if (shown) CompareRecords(id, *shown, *critter);
		}
		for (std::size_t slot = 0; slot < saved.partyMembers.size(); ++slot) {
			// An empty slot is an empty id in the cache and has no value in the save.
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
		// Here the cache leads, and the counts above catch relics that only the save holds.
		for (const auto& each : relics.GetAllEquipments()) {
			const auto shown = relics.GetInstance(each->uniqueId());
			const auto relic = saved.ValueOr(shown->uniqueId(), nullptr);
			Compare(shown->uniqueId(), true, relic != nullptr);
			if (relic) CompareRecords(shown->uniqueId(), *shown, *relic);
			// Counts by the save, so the cache's own counter is checked against the saved flags,
			// not against itself.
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
			CompareRecords(id, *product->content(), *saved.storeRewards.At(id));
			// Purchases are filed under the purchase id, rewards under the product id.
			CompareRecords(id, product->purchaseData(), *saved.purchases.At(product->productData().GetPurchaseId()));
			if (!product->watchedAdsCount()) continue;
			// Ads are filed by placement, and a placement without a saved entry counts as an empty
			// record.
			const auto ads = saved.adsCooldowns.ValueOr(product->adsPlacement(), std::make_shared<WatchedAdsCount>());
			CompareRecords(id, *product->watchedAdsCount(), *ads);
		}
		CompareRecords("critter slots", store.unlockedCharacterSlots(), saved.unlockedCharacterSlots);
		CompareRecords("relic slots", store.unlockedEquipmentSlots(), saved.unlockedEquipmentSlots);
	}

	void CompareCampaign() {
		const IPlayerCacheReader& player = Get<IPlayerCacheReader>();
		const PlayerStorage& saved = Saved<PlayerStorage>();
		Compare("highest stage", player.highestAchievedStage(), saved.highestAchievedStage);
		Compare("stage", player.currentStage(), saved.currentStage);
		// The cache calls this a stage and the save an area, but both must be the same number.
		Compare("progress", player.progressInLatestStage(), saved.progressInLatestArea);
	}

	void CompareDungeons() {
		const IDungeonReader& dungeons = Get<IDungeonReader>();
		Compare("dungeons played", dungeons.totalDungeonsPlayed(), Saved<DungeonStorage>().totalDungeonsPlayed);
		for (const auto& [id, saved] : Saved<DungeonStorage>().dungeonProgressMap) {
			const auto shown = dungeons.GetDungeonProgress(id);
			// A dungeon missing from the cache gives -1, so it differs from a saved level of 0
			// too.
			Compare(id, shown ? shown->currentLevel : -1, saved->currentLevel);
		}
	}

	void CompareQuests() {
		const IQuestsReader& quests = Get<IQuestsReader>();
		const QuestsStorage& saved = Saved<QuestsStorage>();
		CompareRecords("quests", quests.GetDailyQuestsProgress(), saved.dailyQuestsProgress);
		Compare("final quest", quests.GetFinalQuestRewardCollected(), saved.dailyQuestsFinalRewardClaimed);
	}

	void CompareUnlocks() {
		const IFeaturesUnlockReader& features = Get<IFeaturesUnlockReader>();
		const FeaturesUnlockStorage& unlocks = Saved<FeaturesUnlockStorage>();
		// Asks both sides about each feature, so an unlock that only one side knows is found.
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
		// Only tutorials in the save are checked; one that only the cache knows does not appear.
		for (const auto& [id, step] : saved.tutorials) Compare(id, tutorials.GetTutorialStep(id), step);
	}

	Scope& scope;
	std::string differences;
};

} // namespace

std::string CompareCachesWithSave(Scope& scope) { return Comparison(scope).Run(); }
