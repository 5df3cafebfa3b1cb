#include "game/config/RemoteConfig.h"

#include "game/config/DataRules.h"
#include "game/critters/CharacterInformation.h"
#include "game/logging/AppLogger.h"
#include "game/rewards/RewardPack.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/tables/Lookup.h"
#include "velmora/base/records/Record.h"
#include "velmora/base/text/Format.h"

namespace critters {

namespace {

// Takes over one part of the configuration. If that fails, the part is ignored, and all others count.
template<class TakeOver>
void Try(std::string_view part, TakeOver&& takeOver) {
	try {
		takeOver();
	} catch (const std::exception& fault) {
		AppLogger::Exception(Exception(Format("The configuration's {0} is ignored: {1}", part, fault.what())));
	}
}

JsonValue OnlyMember(const JsonMember& member) {
	JsonValue object;
	object[member.name] = member.value;
	return object;
}

// Takes over each member by itself. What the scope lacks, or cannot be read, stays as it was.
template<class T, class Check>
void Merge(T& record, const JsonValue& scope, Check&& check) {
	if (!scope.IsObject()) throw JsonException("it is no object");
	for (const JsonMember& member : scope.members()) {
		if (member.value.IsNull()) continue; // it would empty a set, such as that of the menu's tabs
		Try(member.name, [&] {
			T changed = record;
			Populate(changed, OnlyMember(member));
			check(changed);
			record = std::move(changed);
		});
	}
}

template<class T>
void Merge(T& setting, const JsonValue& scope) {
	Merge(setting, scope, [](const T&) {});
}

const JsonValue* EntriesOf(const JsonValue& scope, const std::string& arrayKey) {
	const JsonValue* entries = scope.Find(arrayKey);
	if (entries && !entries->IsArray()) {
		AppLogger::Warn("Failed to read remote " + arrayKey + " json", "UpdateDataRepository");
		return nullptr;
	}
	return entries;
}

// Reads the key of an entry. Returns false if there is none. A missing number counts as 0, a missing text is an error.
template<class Key>
bool ReadKey(const JsonValue& member, Key& key) {
	if constexpr (std::is_integral_v<Key>) {
		key = member.IsNull() ? Key() : FromJson<Key>(member);
	} else if constexpr (std::is_same_v<Key, std::string>) {
		if (member.IsNull()) throw JsonException("the entry has no id");
		key = FromJson<Key>(member);
	} else {
		if (member.IsNull() || (member.IsText() && member.AsText().empty())) return false;
		key = member.IsText() ? FromJson<Key>(std::string_view(member.AsText())) : FromJson<Key>(member);
	}
	return true;
}

// Merges the entries of a scope into a repository. An entry with a known key changes only the members that it contains.
// The record is changed in place, so that everybody who holds it sees the new values. An unknown key adds a record.
// Returns the entries that count.
template<class Key, class T, class KeyOf, class SetKey>
std::vector<const JsonValue*> Merge(std::vector<std::shared_ptr<T>>& records, const DataRules& rules,
	const JsonValue& scope, const std::string& arrayKey, const char* keyName, KeyOf keyOf, SetKey setKey) {
	AppLogger::BreadCrumb(scope.Write(), "UpdateDataRepository");
	std::vector<const JsonValue*> merged;
	const JsonValue* entries = EntriesOf(scope, arrayKey);
	if (!entries) return merged;
	OrderedMap<Key, std::shared_ptr<T>> known;
	for (const std::shared_ptr<T>& record : records) known.TryAdd(std::invoke(keyOf, *record), record);
	for (const JsonValue& entry : entries->items()) {
		Try(Format("{0} {1}", arrayKey, entry.IsObject() ? entry[keyName].Write() : ""), [&] {
			Key key{};
			if (!entry.IsObject()) throw JsonException("an entry of " + arrayKey + " is no object");
			if (!ReadKey(entry[keyName], key)) return;
			std::shared_ptr<T> record = known.ValueOr(key, nullptr);
			// Changed in a copy first, so that an invalid entry does not leave the record half changed.
			auto changed = record ? std::make_shared<T>(velmora::Clone(*record)) : std::make_shared<T>();
			Populate(*changed, entry);
			setKey(*changed, key);
			rules.Check(*changed);
			if (record) {
				velmora::CopyFrom(*record, *changed);
			} else {
				known.Set(key, changed);
				records.push_back(changed);
			}
			merged.push_back(&entry);
		});
	}
	return merged;
}

// For keys that are members of the record.
template<class Key, class T>
std::vector<const JsonValue*> Merge(std::vector<std::shared_ptr<T>>& records, const DataRules& rules,
	const JsonValue& scope, const std::string& arrayKey, const char* keyName, Key T::* key) {
	return Merge<Key>(
		records, rules, scope, arrayKey, keyName, key, [key](T& record, const Key& value) { record.*key = value; });
}

// Remote areas may contain level overrides. They have no effect yet; only their format is checked.
void CheckLevelOverrides(const JsonValue& scope) {
	const JsonValue& areas = scope["Areas"];
	if (!areas.IsArray()) AppLogger::Warn("Failed to read remote Areas json", "CheckLevelOverrides");
	for (const JsonValue& area : areas.items()) {
		if (area["areaIndex"].IsNull()) continue;
		for (const JsonValue& level : area["LevelOverrides"].items()) {
			if (!level["Index"].IsWhole()) {
				AppLogger::Warn("A level override without Index: " + level.Write(), "CheckLevelOverrides");
			}
		}
	}
}

} // namespace

const std::vector<std::string> RemoteConfig::Scopes{CalibrationScope, "FeatureFlags", "GameViewConfigs",
	"CharacterRepository", "CharacterSkillRepository", "BadgeRepository", "EnemyRepository",
	"CharacterItemBalanceRepository", "AreaRepository", EconomyScopeName, "DifficultyRepository", "QuestRepository",
	"CritterSkillSlotSystemRepository", "PackageConfigs", "DungeonsRepository", "Offers"};

RemoteConfig::RemoteConfig(std::shared_ptr<DataRepositoryAsset> dataRepositoryAsset)
	: data_(std::move(dataRepositoryAsset)) {
	data_->Prepare();
}

// Other scopes do not change the data: the calibration key, badges, and whatever the service adds later.
void RemoteConfig::SetScopes(const OrderedMap<std::string, JsonValue>& scopes) {
	DataRepositoryAsset& data = *data_;
	const DataRules rules(data);
	const auto apply = [&](const char* name, auto takeOver) {
		const JsonValue* scope = scopes.Find(name);
		if (!scope || scope->IsNull()) return;
		Try(name, [&] { takeOver(*scope); });
		data.Prepare();
	};
	using Scope = const JsonValue&;
	apply("FeatureFlags", [&](Scope scope) { Merge(featureFlags_, scope); });
	apply("GameViewConfigs", [&](Scope scope) {
		Merge(gameViewConfigs_, scope);
		gameViewConfigs_.DropUnknownTabs();
	});
	apply("PackageConfigs", [&](Scope scope) {
		Merge(packageConfigs_, scope);
		AppLogger::Debug(ToText(packageConfigs_.nimbelConfig.enabled));
	});
	// The data follow in such an order that each scope may name what those before it have brought.
	apply("CharacterSkillRepository", [&](Scope scope) {
		for (const JsonValue* skill : Merge(data.characterSkills.skillInformationList, rules, scope, "Skills", "Id",
				 &CharacterSkillInformation::id))
			data.characterSkills.remoteSkillIds.Add(FromJson<std::string>((*skill)["Id"]));
	});
	apply("CritterSkillSlotSystemRepository", [&](Scope scope) {
		Merge(data.critterSkillSlotSystemRepository.skillSlotsList, rules, scope, "CritterSkillSlots", "Id",
			&CritterSkillSlot::slot);
	});
	apply("CharacterRepository", [&](Scope scope) {
		for (const JsonValue* species : Merge(data.characterRepository.characterInformationList, rules, scope,
				 "Characters", "Id", &CharacterInformation::id)) {
			if (species->Find("Name")) data.renamedSpeciesIds.Add(FromJson<std::string>((*species)["Id"]));
		}
	});
	apply("EnemyRepository", [&](Scope scope) {
		Merge(data.enemyRepository.enemyList, rules, scope, "Enemies", "id", &EnemyData::critterId);
	});
	apply("CharacterItemBalanceRepository", [&](Scope scope) {
		Merge<CharacterItemBalanceKey>(data.characterItemRepository.characterItemBalanceList, rules, scope,
			"CharacterItems", "Key", &CharacterItemBalanceData::key,
			[](CharacterItemBalanceData& record, const CharacterItemBalanceKey& key) {
				record.effect = key.effect;
				record.rank = key.rank;
			});
	});
	apply("DifficultyRepository", [&](Scope scope) {
		Merge(data.difficultyRepository.difficultyList, rules, scope, "Difficulties", "Id", &DifficultyData::id);
	});
	apply("AreaRepository", [&](Scope scope) {
		Merge(data.areaRepository.areaList, rules, scope, "Areas", "areaIndex", &AreaData::index);
		CheckLevelOverrides(scope);
	});
	apply("DungeonsRepository", [&](Scope scope) { ReplaceDungeons(scope, rules); });
	apply("QuestRepository", [&](Scope scope) {
		Merge<QuestId>(data.questsRepository.dailyQuestsConfig.quests, rules, scope, "Quests", "Id", &QuestData::id,
			[](QuestData& record, const QuestId& id) {
				record.type = id.questType;
				record.difficulty = id.questDifficulty;
			});
	});
	apply(EconomyScopeName, [&](Scope scope) {
		Merge(data.economyRepository, scope, [&](EconomyRepository& changed) {
			changed.Prepare();
			rules.Check(changed);
		});
	});
	apply("Offers", [&](Scope scope) { AddOffers(scope, rules); });
}

// A shipped dungeon that the scope does not name is gone. One whose entry is ignored stays as it was shipped.
void RemoteConfig::ReplaceDungeons(const JsonValue& scope, const DataRules& rules) {
	const JsonValue* entries = EntriesOf(scope, "DungeonConfigs");
	if (!entries) return;
	DungeonsRepository& dungeons = data_->dungeonsRepository;
	OrderedMap<std::string, std::shared_ptr<DungeonConfig>> present;
	for (const JsonValue& entry : entries->items()) {
		if (!entry["Id"].IsText()) continue;
		const std::string& id = entry["Id"].AsText();
		std::shared_ptr<DungeonConfig> dungeon = dungeons.dungeonConfigMap.ValueOr(id, nullptr);
		Try("dungeon " + id, [&] {
			const auto changed = std::make_shared<DungeonConfig>(FromJson<DungeonConfig>(entry));
			rules.Check(*changed);
			dungeon = changed;
		});
		if (dungeon) present.TryAdd(id, dungeon);
	}
	if (!present.empty()) BakeLookup(dungeons.dungeonConfigs, present);
}

void RemoteConfig::AddOffers(const JsonValue& scope, const DataRules& rules) {
	for (const JsonMember& offer : scope.members()) {
		if (offer.value.IsNull()) continue;
		Try("offer " + offer.name, [&] {
			const auto product = std::make_shared<StoreProductData>(FromJson<StoreProductData>(offer.value));
			rules.Check(*product);
			if (data_->storeRepository.productsMap.Contains(product->productId))
				throw ArgumentException("there is another product " + product->productId);
			data_->storeRepository.AddOffers({product});
		});
	}
}

} // namespace critters
