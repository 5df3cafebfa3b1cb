#include "game/config/RemoteConfig.h"

#include "game/critters/CharacterInformation.h"
#include "game/logging/AppLogger.h"
#include "game/rewards/RewardPack.h"
#include "game/skills/CharacterSkillInformation.h"
#include "velmora/base/records/Record.h"
#include "velmora/base/text/Format.h"

namespace critters {

namespace {

// For scopes that replace a setting completely. If the scope cannot be read, the setting is kept.
template<class T>
void Replace(T& setting, const JsonValue& scope) {
	try {
		setting = FromJson<T>(scope);
	} catch (const JsonException&) {
		AppLogger::Exception(std::current_exception());
	}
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
template<class Key, class T, class KeyOf, class SetKey>
void Merge(std::vector<std::shared_ptr<T>>& records, const JsonValue& scope, const std::string& arrayKey,
	const char* keyName, KeyOf keyOf, SetKey setKey) {
	AppLogger::BreadCrumb(scope.Write(), "UpdateDataRepository");
	const JsonValue* entries = EntriesOf(scope, arrayKey);
	if (!entries) return;
	OrderedMap<Key, std::shared_ptr<T>> known;
	for (const std::shared_ptr<T>& record : records) known.TryAdd(std::invoke(keyOf, *record), record);
	for (const JsonValue& entry : entries->items()) {
		try {
			Key key{};
			if (!entry.IsObject()) throw JsonException("an entry of " + arrayKey + " is no object");
			if (!ReadKey(entry[keyName], key)) continue;
			std::shared_ptr<T> record = known.ValueOr(key, nullptr);
			// Merged into a copy first, so that an invalid entry does not leave the record half changed.
			auto merged = record ? std::make_shared<T>(velmora::Clone(*record)) : std::make_shared<T>();
			Populate(*merged, entry);
			setKey(*merged, key);
			if (record) {
				velmora::CopyFrom(*record, *merged);
			} else {
				known.Set(key, merged);
				records.push_back(merged);
			}
		} catch (const std::exception&) {
			AppLogger::Exception(std::current_exception());
		}
	}
}

// For keys that are members of the record.
template<class Key, class T>
void Merge(std::vector<std::shared_ptr<T>>& records, const JsonValue& scope, const std::string& arrayKey,
	const char* keyName, Key T::* key) {
	Merge<Key>(records, scope, arrayKey, keyName, key, [key](T& record, const Key& value) { record.*key = value; });
}

// The numbers of a newer version are readable, but where they select data the game could not start with them. To be
// called while an entry is read, which then is ignored.
template<class E>
void RequireKnown(E value) {
	const auto number = static_cast<std::int64_t>(value);
	if (EnumInfoOf<E>().FindName(number).empty())
		throw JsonException(Format("there is no {0} {1}", EnumInfoOf<E>().name(), number));
}

// Refuses a number on which a loop depends: the game would hang, offline too, since the configuration is cached. To be
// called like RequireKnown.
void RequireBetween(double least, double most, double number, const char* name) {
	// Not a number (NaN) lies in no range.
	if (!(number >= least && number <= most))
		throw JsonException(Format("{0} is {1}, not from {2} to {3}", name, number, least, most));
}

// "Undefined" has a name, too, but is nothing to earn or to do.
template<class E>
void RequireDefined(E value) {
	RequireKnown(value);
	if (value == E::Undefined) throw JsonException(Format("the {0} is undefined", EnumInfoOf<E>().name()));
}

// The store reads all of it as soon as the game starts. What is missing is drawn.
void CheckRelic(const Reward& relic) {
	RequireKnown(relic.GetSetEffect());
	RequireDefined(relic.GetEquipmentType());
	RequireKnown(relic.GetRarity());
	relic.GetRank();
	relic.GetLevel();
	for (const RewardMetadata& entry : relic.metadata) {
		const bool isEffect = entry.key >= RewardMetadataKey::MainEffect; // or a secondary one
		if (isEffect) RequireKnown(Parse<CharacterItemEffect>(entry.value));
	}
}

// Chores pay items only: their list shows the first one, and nobody draws the details of critters and relics.
void CheckItems(const RewardPack* pack) {
	if (!pack || pack->Clone()->list().empty()) throw JsonException("the chore has no reward");
	for (const auto& reward : pack->list()) {
		if (reward) RequireDefined(reward->ParseAsItemType());
	}
}

void CheckEnemies(const Array<EnemyCountData>& enemies) {
	for (const EnemyCountData& each : enemies) RequireBetween(0, 20, each.enemyCount, "enemyCount");
}

void CheckArea(const AreaData& area) {
	RequireKnown(area.gearType);
	RequireBetween(0, 60, area.gearPerHourAfk, "gearPerHourAfkMode");
	for (const LevelData& level : area.levels) {
		for (const WaveData& wave : level.waves) CheckEnemies(wave.enemyCountDatas);
		CheckEnemies(level.bossWave.enemyCountDatas);
	}
}

void CheckDungeons(const DungeonsRepository& dungeons) {
	for (const auto& dungeon : dungeons.dungeonConfigs) {
		if (!dungeon) continue;
		for (const DungeonDifficultyData& difficulty : dungeon->difficulties) {
			for (const DungeonWave& wave : difficulty.waves) CheckEnemies(wave.enemyCountDatas);
		}
	}
}

// Collects the ids of all entries that contain the given member.
void CollectIds(OrderedSet<std::string>& ids, const JsonValue& entries, const char* member) {
	for (const JsonValue& entry : entries.items()) {
		if (entry["Id"].IsText() && entry[member].IsText()) ids.Add(entry["Id"].AsText());
	}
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

void RemoteConfig::SetScopes(const OrderedMap<std::string, JsonValue>& scopes) {
	// In the order of the list: offers may hold critters that another scope brings.
	for (const std::string& name : Scopes) {
		const JsonValue* scope = scopes.Find(name);
		if (scope && !scope->IsNull()) SetScope(name, *scope);
	}
	data_->Prepare();
}

void RemoteConfig::SetScope(std::string_view name, const JsonValue& scope) {
	if (name == "FeatureFlags") {
		Replace(featureFlags_, scope);
	} else if (name == "GameViewConfigs") {
		Replace(gameViewConfigs_, scope);
		gameViewConfigs_.DropUnknownTabs();
	} else if (name == "PackageConfigs") {
		Replace(packageConfigs_, scope);
		AppLogger::Debug(ToText(packageConfigs_.nimbelConfig.enabled));
	} else if (name == EconomyScopeName) {
		Populate(data_->economyRepository, scope);
	} else if (name == "DungeonsRepository") {
		Populate(data_->dungeonsRepository, scope);
		CheckDungeons(data_->dungeonsRepository);
	} else if (name == "Offers") {
		AddOffers(scope);
	} else {
		MergeRecords(name, scope);
	}
}

void RemoteConfig::AddOffers(const JsonValue& scope) {
	StoreRepository::Products offers;
	for (const auto& [id, offer] : FromJson<OrderedMap<std::string, JsonValue>>(scope)) {
		if (offer.IsNull()) continue;
		try {
			const auto product = std::make_shared<StoreProductData>(FromJson<StoreProductData>(offer));
			CheckOffer(*product);
			offers.push_back(product);
		} catch (const std::exception&) {
			AppLogger::Exception(std::current_exception());
		}
	}
	data_->storeRepository.AddOffers(offers);
}

// Throws if this version cannot sell the offer. It would take the price and grant nothing, or not even start.
void RemoteConfig::CheckOffer(const StoreProductData& offer) const {
	RequireKnown(offer.section);
	RequireKnown(offer.price.priceType);
	if (!offer.content) return;
	for (const auto& reward : offer.content->list()) {
		if (!reward) continue;
		RequireDefined(reward->rewardType);
		if (reward->rewardType == RewardType::Item) RequireDefined(reward->ParseAsItemType());
		if (reward->rewardType == RewardType::Equipment) CheckRelic(*reward);
		if (reward->rewardType != RewardType::Character) continue;
		const auto isOffered = [&reward](const auto& critter) { return critter->id == reward->rewardId; };
		if (std::ranges::none_of(data_->characterRepository.characterInformationList, isOffered))
			throw ArgumentException("There is no critter " + reward->rewardId);
	}
}

// Other scopes do not change the data: the calibration key, badges, and whatever the service adds later.
void RemoteConfig::MergeRecords(std::string_view name, const JsonValue& scope) {
	DataRepositoryAsset& data = *data_;
	if (name == "CharacterRepository") {
		Merge<std::string>(data.characterRepository.characterInformationList, scope, "Characters", "Id",
			&CharacterInformation::id, [](CharacterInformation& record, const std::string& id) {
				RequireKnown(record.rarity);
				record.id = id;
			});
		CollectIds(data.renamedSpeciesIds, scope["Characters"], "Name");
	} else if (name == "CharacterSkillRepository") {
		Merge(data.characterSkills.skillInformationList, scope, "Skills", "Id", &CharacterSkillInformation::id);
		CollectIds(data.characterSkills.remoteSkillIds, scope["Skills"], "Id");
	} else if (name == "EnemyRepository") {
		Merge(data.enemyRepository.enemyList, scope, "Enemies", "id", &EnemyData::critterId);
	} else if (name == "CharacterItemBalanceRepository") {
		Merge<CharacterItemBalanceKey>(data.characterItemRepository.characterItemBalanceList, scope, "CharacterItems",
			"Key", &CharacterItemBalanceData::key,
			[](CharacterItemBalanceData& record, const CharacterItemBalanceKey& key) {
				record.effect = key.effect;
				record.rank = key.rank;
			});
	} else if (name == "AreaRepository") {
		Merge<std::int32_t>(data.areaRepository.areaList, scope, "Areas", "areaIndex", &AreaData::index,
			[](AreaData& record, std::int32_t index) {
				CheckArea(record);
				record.index = index;
			});
		CheckLevelOverrides(scope);
	} else if (name == "DifficultyRepository") {
		Merge(data.difficultyRepository.difficultyList, scope, "Difficulties", "Id", &DifficultyData::id);
	} else if (name == "QuestRepository") {
		Merge<QuestId>(data.questsRepository.dailyQuestsConfig.quests, scope, "Quests", "Id", &QuestData::id,
			[](QuestData& record, const QuestId& id) {
				RequireDefined(id.questType);
				RequireKnown(id.questDifficulty);
				CheckItems(record.rewardPack.get());
				record.type = id.questType;
				record.difficulty = id.questDifficulty;
			});
	} else if (name == "CritterSkillSlotSystemRepository") {
		Merge(data.critterSkillSlotSystemRepository.skillSlotsList, scope, "CritterSkillSlots", "Id",
			&CritterSkillSlot::slot);
	}
}

} // namespace critters
