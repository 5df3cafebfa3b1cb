#include "game/battle/ConversationDictionary.h"
#include "game/battle/feedback/StatusConditionData.h"
#include "game/config/DataRules.h"
#include "game/config/DataTexts.h"
#include "game/config/RemoteConfig.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/OrderingMode.h"
#include "game/critters/StatsMultiplierDictionary.h"
#include "game/data/Economy.h"
#include "game/rewards/RewardPack.h"
#include "game/rules/MenuTabType.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/store/StoreTabType.h"
#include "kit/GameLog.h"
#include "velmora/base/records/Record.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/assets/Assets.h"

#include <gtest/gtest.h>

#include <numeric>
#include <set>

// The data that ship with the game, read as the game reads them. Every fault is named with its record.

namespace {

constexpr std::int32_t Difficulties = AreaIndex::LastDifficulty + 1;
constexpr std::size_t Areas = AreaIndex::LastArea + 1;
constexpr std::size_t Levels = AreaIndex::LastLevel + 1;
constexpr std::int32_t Ranks = 6;

class Faults {
public:
	template<class... Parts>
	void Expect(bool isRight, const Parts&... parts) {
		if (isRight) return;
		std::ostringstream line;
		(line << ... << parts);
		lines.insert(std::move(line).str());
	}
	~Faults() { EXPECT_EQ(Join({lines.begin(), lines.end()}, "\n"), ""); }

private:
	std::set<std::string> lines;
};

// Masks come back with the names of all their parts.
bool HasNames(const std::string& names, const std::string& text) {
	const std::vector<std::string> known = Split(Replace(names, " ", ""), ",");
	return std::ranges::all_of(
		Split(text, ","), [&](const std::string& name) { return std::ranges::count(known, name) > 0; });
}

// Whether a value came back from its record as it stands in the file. Some members are written in another form; those
// that are read from names, numbers or colours fail when they cannot be read.
bool CameBack(const JsonValue& given, const JsonValue& back) {
	if (given.IsNumber() && back.IsNumber())
		return std::abs(given.AsNumber() - back.AsNumber()) <= std::abs(given.AsNumber()) * 1e-6;
	if (given.IsNumber() && back.IsText()) return CameBack(given, JsonValue::Parse(back.AsText()));
	if (given.IsText() && back.IsText()) return given == back || HasNames(back.AsText(), given.AsText());
	if (given.IsBool() && back.IsBool()) return given == back;
	return !given.IsBool();
}

// Some lists are sorted when they are read, so an entry with an Id is found by that.
const JsonValue* EntryLike(const JsonValue& given, std::size_t place, const JsonValue& back) {
	const JsonValue* id = given.IsObject() ? given.Find("Id") : nullptr;
	if (!id) return place < back.size() ? &back.items()[place] : nullptr;
	for (const JsonValue& each : back.items()) {
		if (each["Id"] == *id) return &each;
	}
	return nullptr;
}

// Members that no record has, and values that none took over: misspelled names are passed over when data are read.
void FindLost(const JsonValue& given, const JsonValue& back, const std::string& place, Faults& faults) {
	if (given.IsObject() && back.IsObject()) {
		for (const auto& [name, value] : given.members()) {
			const JsonValue* found = back.Find(name);
			faults.Expect(found, place, ".", name, " is read by nobody");
			if (found) FindLost(value, *found, place + "." + name, faults);
		}
	} else if (given.IsArray() && back.IsArray()) {
		for (std::size_t i = 0; i < given.size(); ++i) {
			const JsonValue& entry = given.items()[i];
			const std::string name = place + "[" + std::to_string(i) + "]";
			const JsonValue* found = EntryLike(entry, i, back);
			faults.Expect(found, name, " got lost");
			if (found) FindLost(entry, *found, name, faults);
		}
	} else if (given.IsArray() && back.IsText()) {
		FindLost(given, JsonValue::Parse("[" + back.AsText() + "]"), place, faults);
	} else {
		faults.Expect(CameBack(given, back), place, ": ", given.Write(), " became ", back.Write());
	}
}

class References : public Faults {
public:
	References()
		: english(FromJson<Texts>(Catalogue::Read("en", ".json"))),
		  portuguese(FromJson<Texts>(Catalogue::Read("pt-BR", ".json"))) {}

	void Text(const std::string& key, const std::string& of) {
		Expect(english.Contains(key) && portuguese.Contains(key), of, ": there is no text \"", key, "\"");
	}
	void Picture(const std::string& address, const std::string& of) {
		Expect(!Catalogue::DrawingOf(address).empty(), of, ": there is no picture \"", address, "\"");
	}
	void Picture(const AssetKey& key, const std::string& of) { Picture(key.address, of); }
	void Picture(const AtlasSprite& sprite, const std::string& of) {
		Expect(sprite.IsValid(), of, " has no picture");
		Picture(sprite.atlas.empty() ? sprite.sprite : sprite.atlas + "/" + sprite.sprite, of);
	}
	void Template(const AssetKey& key, const std::string& of) {
		Expect(Catalogue::Has(key.address, ".xml"), of, ": there is no template \"", key.address, "\"");
	}
	void Sound(const AssetKey& key, const std::string& of) {
		Expect(Catalogue::Has(key.address, ".snd"), of, ": there is no sound \"", key.address, "\"");
	}

	const std::string* FindPortuguese(std::string_view key) const { return portuguese.Find(key); }

private:
	using Texts = OrderedMap<std::string, std::string>;
	Texts english;
	Texts portuguese;
};

class ShippedDataTest : public testing::TestWithParam<const char*> {
protected:
	ShippedDataTest() {
		Catalogue::Open({"build/content"});
		config = std::make_unique<RemoteConfig>(
			std::make_shared<DataRepositoryAsset>(FromJson<DataRepositoryAsset>(Catalogue::Read(GetParam(), ".json"))));
	}

	DataRepositoryAsset& data() { return *config->data(); }
	const auto& skills() { return data().characterSkills.skills; }
	const auto& species() { return data().characterRepository.characters; }
	const auto& enemies() { return data().enemyRepository.enemies; }

	void CheckPack(const RewardPack* pack, const std::string& of, Faults& faults) {
		faults.Expect(pack && !pack->list().empty(), of, " gives nothing");
		if (!pack) return;
		for (const auto& reward : pack->list()) {
			const bool isCritter = reward->rewardType == RewardType::Character;
			const bool isKnown = isCritter
				? species().Contains(reward->rewardId)
				: EnumInfoOf<ItemType>().FindName(static_cast<std::int64_t>(reward->ParseAsItemType())) ==
					reward->rewardId;
			faults.Expect(isKnown && reward->rewardAmount > 0 && (!isCritter || reward->rewardAmount == 1), of,
				": what is ", reward->rewardAmount, " x ", reward->rewardId, "?");
		}
	}
	void CheckWave(const Array<EnemyCountData>& wave, const std::string& of, Faults& faults) {
		std::int32_t count = 0;
		for (const EnemyCountData& each : wave) {
			count += each.enemyCount;
			faults.Expect(
				enemies().Contains(each.enemyAreaData.critterId), of, ": who is ", each.enemyAreaData.critterId);
		}
		faults.Expect(count >= 1 && count <= 5, of, " has ", count, " enemies");
	}

	GameLog log; // the readers of numbers warn of what they cannot read
	std::unique_ptr<RemoteConfig> config;
};

// Coins or keys for gems, but only so many times.
bool IsSoldOnce(const StoreProductData& product) {
	if (product.purchaseLimit < 1 || product.price.priceType != ProductPriceType::HardCurrency || !product.content)
		return false;
	return std::ranges::any_of(product.content->list(), [](const auto& reward) {
		if (reward->rewardType != RewardType::Item) return false;
		return reward->ParseAsItemType() == ItemType::SoftCurrency || IsDungeonTicket(reward->ParseAsItemType());
	});
}

// Packs of the same item stand side by side: the larger one costs more, but less for each piece.
void CheckPackPrices(const StoreRepository& store, Faults& faults) {
	const auto isPack = [](const auto& product) {
		return !product->price.isDynamic && product->price.value > 0 && product->content->list().size() == 1;
	};
	auto packs = store.products | std::views::filter(isPack);
	for (const auto& small : packs) {
		for (const auto& large : packs) {
			const Reward& less = *small->content->list().front();
			const Reward& more = *large->content->list().front();
			if (less.rewardId != more.rewardId || less.rewardAmount >= more.rewardAmount) continue;
			const bool isFair = small->price.value < large->price.value &&
				large->price.value * less.rewardAmount < small->price.value * more.rewardAmount;
			faults.Expect(isFair, large->productId, " is no better buy than ", small->productId);
		}
	}
}

std::string StageOf(std::size_t area, std::size_t level) {
	return "stage 0-" + std::to_string(area) + "-" + std::to_string(level);
}

template<class Number>
std::int64_t SumOf(const Array<Number>& odds) {
	return std::accumulate(odds.begin(), odds.end(), std::int64_t{0});
}

// All values but None and Undefined.
template<class E>
std::vector<E> RealValuesOf() {
	std::vector<E> values = ValuesOf<E>();
	std::erase_if(values, [](E value) { return NameOf(value) == "Undefined" || NameOf(value) == "None"; });
	return values;
}

} // namespace

INSTANTIATE_TEST_SUITE_P(Sets, ShippedDataTest, testing::Values("default", "newcritters"),
	[](const auto& set) { return std::string(set.param); });

TEST_P(ShippedDataTest, NothingIsLostInReading) {
	Faults faults;
	FindLost(JsonValue::Parse(Catalogue::Read(GetParam(), ".json")), ToJsonValue(data()), GetParam(), faults);
	EXPECT_TRUE(log.lines.empty()) << log.lines.front();
}

// The same rules decide which entries of the configuration service are ignored.
TEST_P(ShippedDataTest, NoRecordBreaksARule) {
	Faults faults;
	const DataRules rules(data());
	const auto check = [&](const auto& records) {
		for (const auto& record : records) {
			try {
				rules.Check(*record);
			} catch (const ArgumentException& fault) {
				faults.Expect(false, ToJson(*record).substr(0, 60), ": ", fault.message());
			}
		}
	};
	check(data().characterSkills.skillInformationList);
	check(data().characterRepository.characterInformationList);
	check(data().enemyRepository.enemyList);
	check(data().areaRepository.areaList);
	check(data().difficultyRepository.difficultyList);
	check(data().dungeonsRepository.dungeonConfigs);
	check(data().questsRepository.dailyQuestsConfig.quests);
	check(data().storeRepository.products);
	check(data().critterSkillSlotSystemRepository.skillSlotsList);
	check(data().characterItemRepository.characterItemBalanceList);
	rules.Check(data().economyRepository);
}

TEST_P(ShippedDataTest, WhatCrittersAndSkillsNameExists) {
	References references;
	const std::string eggs = Catalogue::Read("eggs", ".csv");
	for (const auto& [id, critter] : species()) {
		references.Text(critter->Description(), id);
		references.Text("character_" + id + "_name", id);
		references.Picture(critter->adultSprite, id);
		references.Picture(critter->babySprite, id);
		references.Expect(skills().Contains(critter->speciesPassiveId), id, " has no passive skill");
		for (const auto* pool : {&critter->baseSkillPool, &critter->secondSkillPool, &critter->thirdSkillPool}) {
			references.Expect(!pool->empty(), id, " has an empty pool of skills");
			for (const std::string& skill : *pool) {
				const auto* found = skills().Find(skill);
				const bool fits = found && (*found)->canBeLearned && !(*found)->isPassive() &&
					(critter->range & (*found)->rangeAvailability) != CharacterRange::None;
				references.Expect(fits, id, " cannot learn ", skill);
			}
		}
		for (const std::string& parent : critter->ancestorsIds)
			references.Expect(species().Contains(parent), id, ": who is ", parent);
		const bool isMerge = critter->ancestorsIds.size() > 1;
		references.Expect(isMerge || eggs.contains("\n" + id + ","), id, " has no colours in eggs.csv");
	}
	for (const auto& [id, skill] : skills()) {
		references.Text(skill->Name(), id);
		references.Text(skill->Description(), id);
		references.Picture(skill->icon, id);
		references.Template(skill->castVFXPrefab, id);
		references.Template(skill->hitVFXPrefab, id);
		for (const AssetKey& sound : {skill->anticipationSound, skill->hitSound}) {
			if (!sound.empty()) references.Sound(sound, id);
		}
		if (skill->projectileSpeed > 0) references.Template(skill->projectilePrefab, id);
		if (skill->Has(CharacterSkillFlags::IsField)) references.Template(skill->fieldEffectPrefab, id);
		for (const auto* values : {&skill->cooldownPerRank, &skill->baseValuePerRank, &skill->aoeValuePerRank,
				 &skill->temporaryStatValuePerRank, &skill->additionalTemporaryStatValuePerRank,
				 &skill->bonusStatsPerRank, &skill->statusProcChancePerRank, &skill->passiveProcChancePerRank})
			references.Expect(values->size() == 5, id, " has lists without five entries");
		references.Expect(skill->isPassive() || !skill->anticipationAnimation.empty(), id, " has no animation");
		// Sets that freeze or poison would hit friends.
		const bool isForFriends = (skill->target & TargetType::Allies) != TargetType::Undefined;
		references.Expect(skill->isPassive() || !isForFriends || skill->isHeal(), id, " helps friends, but is no heal");
	}
	const CustomSkillPoolsRepository& pools = data().characterSkills.customSkillPools;
	for (const Traits trait : RealValuesOf<Traits>()) {
		if (trait == Traits::Neutral || trait == Traits::All) continue;
		references.Expect(!pools.GetSkillsForTrait(trait).empty(), NameOf(trait), " has no skills");
		references.Expect(data().affinityRepository.traits.Contains(trait), NameOf(trait), " beats nobody");
		references.Expect(data().characterSkills.precastMap.Contains(trait), NameOf(trait), " has no ring");
	}
	for (const CharacterRole role :
		{CharacterRole::Tank, CharacterRole::Fighter, CharacterRole::Mage, CharacterRole::Support})
		references.Expect(!pools.GetSkillsForRole(role).empty(), NameOf(role), " has no skills");
	for (const auto& [trait, precast] : data().characterSkills.precastMap)
		references.Template(precast->precastPrefab, NameOf(trait));
	// The first lessons give these by name.
	for (const char* skill : {"tackle", "swift_recovery", "healing_brew", "healing_aroma", "warming_heat",
			 "luminous_bloom", "almighty_immunity", "db_ice_caves_initial_charging", "db_ice_caves_end_charging"})
		references.Expect(skills().Contains(skill), "there is no skill ", skill);
	for (const char* friendly : {"rat", "axolotl", "axolotl_camel", "chicken_rat", "hedgehog_rat"})
		references.Expect(species().Contains(friendly), "there is no ", friendly);
	for (const std::string& starter : data().characterRepository.starterCharacters)
		references.Expect(species().Contains(starter), "there is no ", starter);
	EXPECT_EQ(data().characterRepository.starterCharacters.size(), 3u);
}

TEST_P(ShippedDataTest, SkillsDoWhatTheirTextsSay) {
	const References references;
	Faults faults;
	for (const auto& [id, skill] : skills()) {
		const std::string* found = references.FindPortuguese(skill->Description());
		if (!found) continue; // another test tells of missing texts
		const std::string& text = *found;
		for (const auto& [tag, has] :
			{std::pair("<sv:raw>", skill->baseValuePerRank[0] != 0), {"<sv:aoe>", skill->aoeValuePerRank[0] != 0}})
			faults.Expect(text.contains(tag) == has, id, ": ", tag, has ? " is missing" : " is nothing");
		for (const auto& [tag, stat] :
			{std::pair("<sv:stat>", skill->temporaryStat), {"<sv:extraStat>", skill->additionalTemporaryStat}})
			faults.Expect(!text.contains(tag) || stat != CharacterStat::None, id, ": ", tag, " is nothing");
		// This is the only status that is shown with its duration.
		const bool hasDuration = skill->temporaryStat == CharacterStat::Invulnerability && text.contains("<sv:stat>");
		faults.Expect(!hasDuration || !text.contains("<sd:stat>"), id, " tells its duration twice");
	}
}

TEST_P(ShippedDataTest, TheCampaignIsComplete) {
	References references;
	const auto& areas = data().areaRepository.areas;
	ASSERT_EQ(areas.size(), Areas);
	const std::int32_t mostBonus = data().difficultyRepository.difficulties.At(Difficulties - 1)->enemyBonusLevel;
	std::set<std::string> wild;
	for (const auto& [index, area] : areas) {
		const std::string name = "area " + std::to_string(index);
		references.Text(area->areaName, name);
		references.Template(area->scenarioPrefabAddress, name);
		references.Picture(area->islandMenuSpriteAddress, name);
		references.Picture(area->miniMapSprite, name);
		references.Picture(area->dexBackgroundSpriteAdress, name);
		references.Expect(area->levels.size() == Levels, name, " has not seven levels");
		float rates = 0;
		for (const AreaData::CritterPercentage& critter : area->captureCritterPercentages) {
			rates += critter.percentage;
			wild.insert(critter.critterId);
			references.Expect(species().Contains(critter.critterId), name, ": who is ", critter.critterId);
		}
		references.Expect(std::abs(rates - 1) < 1e-4, name, ": the rates of critters add up to ", rates);
		for (std::size_t level = 0; level < area->levels.size(); ++level) {
			const LevelData& data = area->levels[level];
			const std::string stage = StageOf(static_cast<std::size_t>(index), level);
			references.Expect(!data.waves.empty(), stage, " has no waves");
			for (const WaveData& wave : data.waves) CheckWave(wave.enemyCountDatas, stage, references);
			CheckWave(data.bossWave.enemyCountDatas, stage + " boss", references);
			const EnemyAreaData& boss = data.bossWave.enemyCountDatas.at(0).enemyAreaData;
			references.Expect(boss.stageType == EnemyAreaData::StageType::Boss, stage, " has no boss");
			references.Expect(boss.level + mostBonus < 256, stage, ": the boss's level does not fit a byte");
			references.Text(data.bossWave.customEnemyName, stage);
			for (std::int32_t difficulty = 0; difficulty < Difficulties; ++difficulty) {
				for (const RewardSpec& reward : data.RewardsAt(difficulty)->rewards) {
					const bool isGiven = reward.rewardType == RewardType::Equipment ||
						(reward.rewardType == RewardType::Item && reward.itemType != ItemType::Undefined);
					references.Expect(
						isGiven && reward.amount > 0, stage, ": chests cannot hold ", NameOf(reward.rewardType));
				}
			}
		}
	}
	for (const auto& [id, critter] : species())
		references.Expect(critter->ancestorsIds.size() > 1 || wild.contains(id), id, " lives in no area");
	for (const auto& [id, enemy] : enemies()) {
		references.Text(enemy->nameKey, id);
		references.Picture(enemy->sprite, id);
		std::vector<std::string> own = enemy->GetPassives();
		own.insert(own.end(), {enemy->starterSkill, enemy->specialAttack01, enemy->specialAttack02});
		std::erase(own, "");
		references.Expect(own.size() <= 6, id, " has more than six skills");
		for (const std::string& skill : own) {
			const auto* known = skills().Find(skill);
			references.Expect(known, id, ": what is ", skill);
			// Only a hit wakes a sleeper, so a battle in which both sides sleep would never end.
			references.Expect(!known || (*known)->temporaryStat != CharacterStat::Sleep, id, " puts to sleep");
		}
	}
	EXPECT_EQ(data().difficultyRepository.difficulties.size(), static_cast<std::size_t>(Difficulties));
	for (const auto& [id, difficulty] : data().difficultyRepository.difficulties) {
		references.Text(difficulty->name, "difficulty " + std::to_string(id));
		for (const AreaLevelType type : ValuesOf<AreaLevelType>()) {
			const bool isWhole = SumOf(difficulty->RankDrop(type)) == 100 && SumOf(difficulty->RarityDrop(type)) == 100;
			references.Expect(isWhole, "difficulty ", id, ": the odds of ", NameOf(type), " do not add up to 100");
		}
	}
	std::set<ItemType> keys;
	for (const auto& [id, dungeon] : data().dungeonsRepository.dungeonConfigMap) {
		keys.insert(dungeon->entryFeeType);
		references.Text(dungeon->name, id);
		references.Template(dungeon->scenarioPrefabAddress, id);
		references.Template(dungeon->bossAddress, id);
		references.Picture(dungeon->cardBackgroundAddress, id);
		references.Picture(dungeon->bossImageAddress, id);
		for (const DungeonDifficultyData& difficulty : dungeon->difficulties) {
			for (const DungeonWave& wave : difficulty.waves) CheckWave(wave.enemyCountDatas, id, references);
			const EnemyAreaData& boss = difficulty.GetRawBossWave().enemyCountDatas.at(0).enemyAreaData;
			references.Expect(boss.stageType == EnemyAreaData::StageType::Boss, id, " has no boss");
			references.Text(boss.nameOverrideKey, id + " boss");
			references.Expect(!difficulty.levels.empty(), id, " has no levels");
			const std::vector<RewardSpec> rewards = difficulty.GetRewardSpecs();
			const bool dropsRelics = std::ranges::count(rewards, RewardType::Equipment, &RewardSpec::rewardType) > 0;
			for (const DungeonLevelData& level : difficulty.levels) {
				const bool promisesRelics = !level.equipmentSetWeights.empty() || !level.equipmentRankWeights.empty();
				references.Expect(promisesRelics == dropsRelics, id, " promises other relics than it drops");
			}
		}
	}
	EXPECT_EQ(keys, (std::set{ItemType::DungeonTicket1, ItemType::DungeonTicket2, ItemType::DungeonTicket3}));
}

TEST_P(ShippedDataTest, TheNumbersFitTogether) {
	Faults faults;
	const EconomyRepository& numbers = data().economyRepository;
	const Economy economy(numbers);
	ASSERT_EQ(numbers.xpCurvesByRank.size(), static_cast<std::size_t>(Ranks));
	for (std::int32_t rank = 0; rank < Ranks; ++rank) {
		const auto levels = numbers.xpCurvesByRank[static_cast<std::size_t>(rank)].xpRequiredToLevelUpByLevel.size();
		faults.Expect(
			levels == economy.MaxLevelPerRank(rank), "the experience of rank ", rank, " has ", levels, " levels");
	}
	for (const auto* coins : {&numbers.areaLevelCoinRewardsMap, &numbers.coinsPerBossMap})
		EXPECT_EQ(coins->size(), Difficulties * Areas * Levels);
	for (const auto* byRank : {&numbers.critterRankUpCostByRank, &numbers.itemSellValueByRank,
			 &numbers.itemRemoveCostByRank, &numbers.itemUpgradeValueByRank, &numbers.itemShopStarPrice,
			 &numbers.itemShopRankChance, &numbers.skillUnlockCostByIndex, &numbers.critterShopRarityPrice})
		EXPECT_EQ(byRank->size(), static_cast<std::size_t>(Ranks));
	EXPECT_EQ(numbers.increaseXpByRank.size(), static_cast<std::size_t>(Ranks));
	EXPECT_EQ(numbers.skillUpgradeCostByRarity.size(), ValuesOf<Rarity>().size());
	EXPECT_EQ(numbers.gachaWeightsPerRarity.size(), ValuesOf<Rarity>().size() - 1); // nobody hatches a Mythic
	for (const auto* odds :
		{&numbers.itemShopRankChance, &numbers.itemShopRarityChance, &numbers.critterShopRarityChance})
		EXPECT_EQ(SumOf(*odds), 100);
	EXPECT_GE(std::min(numbers.wavesPerChestNormal, numbers.wavesPerChestFinal), 1);

	const auto& slots = data().critterSkillSlotSystemRepository.skillSlots;
	EXPECT_EQ(slots.size(), static_cast<std::size_t>(RewardSkillSlots));
	for (std::int32_t slot = 0; slot < RewardSkillSlots; ++slot) {
		const bool isDrawn = slots.Contains(slot) && slots.At(slot)->type != SkillPool::Undefined;
		faults.Expect(isDrawn && slots.At(slot)->IsActiveSlot() == (slot % 2 == 1), "skill slot ", slot, " is wrong");
	}
	for (const CharacterStat stat : RealValuesOf<CharacterStat>())
		faults.Expect(data().skillStatRepository.skillStats.Contains(stat), "there is no row for ", NameOf(stat));
	using enum CharacterItemEffect;
	for (const CharacterItemEffect effect : {FlatAttack, AttackPercentage, FlatDefense, DefensePercentage, FlatHealth,
			 HealthPercentage, FlatCriticalChance, FlatCriticalDamage, FlatResistance, FlatAccuracy, FlatSpeed}) {
		for (std::int32_t rank = 0; rank < Ranks; ++rank) {
			const bool isThere = data().characterItemRepository.characterItemBalanceMap.Contains({effect, rank});
			faults.Expect(isThere, NameOf(effect), " has no values at rank ", rank);
		}
	}
}

TEST_P(ShippedDataTest, GoalsAndOffersAreComplete) {
	References references;
	for (const auto& badge : data().badgeRepository.badgeInformationList) {
		references.Text(badge->nameKey, badge->id);
		references.Text(badge->descriptionKey, badge->id);
		references.Picture(badge->icon, badge->id);
		references.Expect(!badge->tiers.empty() && badge->condition, badge->id, " cannot be earned");
		for (std::size_t tier = 0; tier < badge->tiers.size(); ++tier) {
			const bool rises = tier == 0 || badge->tiers[tier - 1].scoreRequired < badge->tiers[tier].scoreRequired;
			references.Expect(rises, badge->id, ": the scores do not rise");
			CheckPack(badge->tiers[tier].rewardPack.get(), badge->id, references);
		}
	}
	const QuestsRepository& quests = data().questsRepository;
	for (const auto& [id, quest] : quests.questMap) {
		references.Text(quest->description, id.ToText());
		references.Expect(quest->targetScore > 0, id.ToText(), " has no goal");
		CheckPack(quest->rewardPack.get(), id.ToText(), references);
	}
	CheckPack(quests.dailyQuestsConfig.completionRewards.get(), "a day's quests", references);
	for (const auto* chosen : {&quests.dailyQuestsConfig.mustHaveQuests, &quests.dailyQuestsConfig.newPlayerQuests}) {
		EXPECT_FALSE(chosen->empty());
		for (const QuestId& id : *chosen)
			references.Expect(quests.questMap.Contains(id), "there is no quest ", id.ToText());
	}

	std::set<AdsPlacement> placements;
	for (const auto& [id, product] : data().storeRepository.productsMap) {
		placements.insert(product->adsPlacement);
		references.Text(product->customName, id);
		if (!product->customDescription.empty()) references.Text(product->customDescription, id);
		const bool isDrawn = !product->rewardDraftSpecs.rewards.empty();
		if (!isDrawn) CheckPack(product->content.get(), id, references);
		references.Expect(
			isDrawn == product->price.isDynamic, id, ": only drawn contents have a price that follows them");
		references.Expect(!IsSoldOnce(*product), id, ": coins and keys are sold without a limit");
		references.Expect(product->purchaseLimit <= 0 || product->maxAdsPurchasesPerInterval <= product->purchaseLimit,
			id, " promises more free claims than its limit allows");
		references.Expect(product->section != StoreSection::None || product->tags != ProductTags::None, id,
			" has neither section nor tag");
	}
	CheckPackPrices(data().storeRepository, references);
	EXPECT_EQ(placements.size(), ValuesOf<AdsPlacement>().size());
	for (const auto& [type, feature] : data().featureUnlockRepository.features()) {
		references.Text(feature->nameKey, NameOf(type));
		references.Text(feature->descriptionKey, NameOf(type));
		references.Picture(feature->icon, NameOf(type));
		references.Expect(feature->reward && feature->reward->ParseAsItemType() != ItemType::Undefined, NameOf(type),
			" gives nothing");
	}
	EXPECT_EQ(data().featureUnlockRepository.features().size(), RealValuesOf<FeatureType>().size());
}

TEST_P(ShippedDataTest, RelicsAndSoundsAreThere) {
	References references;
	const EquipmentDictionary& relics = data().equipmentDictionary;
	EXPECT_EQ(relics.sets.size(), RealValuesOf<EquipmentSet::SetEffect>().size());
	for (const EquipmentSet& set : relics.sets) {
		const std::string name = NameOf(set.setEffect);
		references.Text(set.setName, name);
		references.Text(ToLocalizationDescriptionKey(set.setEffect), name);
		const EquipmentSetShapeIcons& icons = relics.iconsBySet().At(set.setEffect);
		for (const AtlasSprite* icon :
			{&icons.setIconAddress, &icons.weaponIconAddress, &icons.headWearIconAddress, &icons.accessoryIconAddress,
				&icons.collarIconAddress, &icons.armorIconAddress, &icons.bootsIconAddress})
			references.Picture(*icon, name);
	}
	for (const EquipmentType slot : RealValuesOf<EquipmentType>()) {
		const EquipmentShapeData& shape = relics.shapeDataByType().At(slot);
		references.Text(shape.name, NameOf(slot));
		references.Picture(shape.shapeSpriteAddress, NameOf(slot));
	}
	const AudioConfig& audio = data().audioConfig;
	for (const MusicTrackId track : RealValuesOf<MusicTrackId>()) {
		references.Sound(audio.musicTracks.At(track)->trackIntro, NameOf(track));
		references.Sound(audio.musicTracks.At(track)->trackLoop, NameOf(track));
	}
	for (const AssetKey* sound : {&audio.buttonSound, &audio.levelUpSound, &audio.upgradeHitSound,
			 &audio.upgradeFailSound, &audio.upgradeSuccessSound, &audio.bellSound, &audio.caughtSound,
			 &audio.escapedSound, &audio.chestSound, &audio.bossDownSound})
		references.Sound(*sound, "effects");
	for (const AssetKey& sound : audio.hitSounds) references.Sound(sound, "hits");
}

// The first lessons count on what the player has met and got by then.
TEST_P(ShippedDataTest, LessonsFindWhatTheyTeach) {
	for (const char* starter : {"chicken", "hedgehog", "camel"})
		EXPECT_EQ(species().At(starter)->rarity, Rarity::Uncommon) << "the first egg is a Rare one";
	for (const char* wild : {"rat", "axolotl", "pig", "duck", "goat"})
		EXPECT_EQ(species().At(wild)->rarity, Rarity::Common) << "the first egg is a Rare one";

	std::vector<std::size_t> treats;
	std::vector<std::pair<std::size_t, EquipmentType>> relics;
	for (std::size_t stage = 0; stage < 2 * Levels; ++stage) {
		const AreaData& area = *data().areaRepository.areas.At(static_cast<std::int32_t>(stage / Levels));
		const SimpleRewardDraftSpec& chest = area.levels[stage % Levels].difficulty0Rewards;
		for (const RewardSpec& reward : chest.rewards) {
			if (reward.rewardType == RewardType::Equipment && relics.size() < 2)
				relics.emplace_back(stage, chest.equipmentDraftSpecs->equipmentTypeWeights.at(0).equipmentType);
			else if (IsXpConsumable(reward.itemType))
				treats.push_back(stage);
		}
		EXPECT_LE(area.gearPerHourAfk, 0.01f) << "no relics while away before the lesson on hats";
	}
	EXPECT_EQ(treats.front(), 3u);
	const std::vector<std::pair<std::size_t, EquipmentType>> lessons{
		{10, EquipmentType::Weapon}, {12, EquipmentType::HeadWear}};
	EXPECT_EQ(relics, lessons);
}

TEST_P(ShippedDataTest, NamesSpeakTheChosenLanguage) {
	const References references;
	Translate(data(), [&](std::string_view key) { return references.FindPortuguese(key); });
	EXPECT_EQ(species().At("chicken_rat")->name, "Galirato");
	EXPECT_EQ(data().storeRepository.productsMap.At("offer_picnic")->offerTagText, "Só uma vez");
}

TEST(ShippedAssets, AreComplete) {
	Catalogue::Open({"build/content"});
	References references;
	const auto growth = FromJson<StatsMultiplierDictionary>(Catalogue::Read("StatsMultiplierDictionary", ".json"));
	ASSERT_EQ(growth.statsMultiplierData.size(), static_cast<std::size_t>(Ranks));
	for (const StatsMultiplierData& row : growth.statsMultiplierData) EXPECT_TRUE(row.coefA > 0 && row.coefB > 0);

	const auto talk = FromJson<ConversationDictionary>(Catalogue::Read("ConversationDictionary", ".json"));
	for (const ConversationData& line : talk.conversationDatas)
		EXPECT_TRUE(references.FindPortuguese(line.id)) << line.id;
	EXPECT_FALSE(talk.GetRandomLineForEnemy("boss_noon").empty());

	const JsonValue icons = JsonValue::Parse(Catalogue::Read("StatsIconDictionary", ".json"));
	std::set<std::string> shown;
	for (const JsonValue& stat : icons["statsVisualData"].items()) {
		const std::string& name = stat["stat"].AsText();
		shown.insert(name);
		references.Picture(FromJson<AtlasSprite>(stat["statIconAddress"]), name);
		if (const JsonValue* effect = stat.Find("onGoingVFXPrefab"))
			references.Template(AssetKey(effect->AsText()), name);
	}
	for (const CharacterStat stat : RealValuesOf<CharacterStat>())
		references.Expect(IsHiddenFromHealthBar(stat) || shown.contains(NameOf(stat)), NameOf(stat), " has no icon");

	const JsonValue conditions = JsonValue::Parse(Catalogue::Read("StatusConditionDictionary", ".json"));
	for (const JsonValue& entry : conditions["statusConditionDatas"].items()) {
		const auto condition = FromJson<StatusConditionData>(entry);
		references.Template(condition.statusPrefab, NameOf(condition.statusEffect));
		references.Picture(condition.statusIconAddress, NameOf(condition.statusEffect));
	}
}

// The texts and pictures that the code itself asks for.
TEST(ShippedAssets, TheCodesOwnNamesExist) {
	Catalogue::Open({"build/content"});
	References references;
	const auto text = [&](const std::string& key) {
		if (!key.empty()) references.Text(key, "code");
	};
	const auto textIfAny = [&](auto keyOf) {
		try {
			text(keyOf());
		} catch (const ArgumentException&) { // it is never named
		}
	};
	for (const CharacterStat stat : RealValuesOf<CharacterStat>()) {
		textIfAny([&] { return ToLocalizationNameKey(stat); });
		textIfAny([&] { return ToLocalizationShortNameKey(stat); });
		text(ToLower(NameOf(stat)) + "_description");
	}
	for (const Rarity rarity : RealValuesOf<Rarity>()) text(ToLocalizationKey(rarity));
	for (const EquipmentType slot : RealValuesOf<EquipmentType>()) text(ToLocalizationKey(slot));
	for (const CharacterItemEffect effect : RealValuesOf<CharacterItemEffect>()) text(ToLocalizationKey(effect));
	for (const TargetType target : RealValuesOf<TargetType>()) text(ToLocalizationKey(target));
	for (const OrderingMode mode : ValuesOf<OrderingMode>()) text(ToFilterNameKey(mode));
	for (const ItemType item : RealValuesOf<ItemType>()) {
		text(ToDescriptionLocalizationKey(item));
		text(ToSizeLocalizationKey(item));
		textIfAny([&] { return ToPluralNameKey(item); });
		references.Picture(*GetIcon(item, 1), NameOf(item));
	}
	for (const StoreSection section : RealValuesOf<StoreSection>()) text(ToLocalizationKey(section));
	for (const StoreTabType tab : RealValuesOf<StoreTabType>()) {
		text(ToLocalizationKey(tab));
		text(ToHeaderLocalizationKey(tab));
		references.Picture(ToIconAddress(tab), NameOf(tab));
	}
	for (const MenuTabType tab : RealValuesOf<MenuTabType>()) references.Picture(ToIconAddress(tab), NameOf(tab));
	for (const Traits trait : ValuesOf<Traits>()) {
		text(ToLocalizationKey(trait));
		if (const auto sprite = GetSpriteAddress(trait)) references.Picture(*sprite, NameOf(trait));
	}
	for (const CharacterRole role : ValuesOf<CharacterRole>()) {
		if (const auto sprite = GetSprite(role)) references.Picture(*sprite, NameOf(role));
	}
	for (const BadgeTier tier : ValuesOf<BadgeTier>()) {
		if (const auto sprite = GetSprite(tier)) references.Picture(*sprite, NameOf(tier));
	}
	for (const char* key :
		{"melee_label", "ranged_label", "target_label", "and_label", "apply_label", "chance_to_apply_key", "resist_key",
			"critter_fled_text", "portal_label", "undefined_section", "afk_notification_title", "afk_notification_text",
			"free_taming_charm_available_notification_title", "free_taming_charm_available_notification_text"})
		text(key);
	references.Picture("questionmarkcritter", "code");
	references.Picture(AtlasSprite(Atlases::Items, "unknownAttack"), "code");
}

// What the code puts into a text, "{0}" and "<sv:raw>", has a place in both languages.
TEST(ShippedAssets, TextsHaveTheSameTokens) {
	using Texts = OrderedMap<std::string, std::string>;
	const auto tokensOf = [](const std::string& text) {
		std::set<std::string> tokens;
		for (std::size_t start = text.find_first_of("{<"); start != std::string::npos;) {
			const std::size_t end = text.find_first_of("}>", start);
			tokens.insert(text.substr(start, end - start));
			start = text.find_first_of("{<", end);
		}
		return tokens;
	};
	const std::set<std::string> skillNumbers{"raw", "aoe", "stat", "status", "extraStat"};
	const std::set<std::string> toasts{"critter_fled_text", "character_in_party_warning", "locked_character_warning",
		"critter_max_level_label", "critter_max_rank_label", "critter_must_level_up_text", "no_characters_warning",
		"select_critter_with_different_gender", "tired_from_breeding_label", "tournament_code_invalid_label",
		"notifications_enable_failed_label", "account_connect_failed_label", "account_connect_failed_try_again_label",
		"account_disconnect_failed_label", "account_delete_failed_label", "account_already_linked_label",
		"invalid_name_label", "name_too_short_label", "name_too_long_label", "name_invalid_characters_label"};
	Catalogue::Open({"build/content"});
	const auto portuguese = FromJson<Texts>(Catalogue::Read("pt-BR", ".json"));
	Faults faults;
	for (const auto& [key, text] : FromJson<Texts>(Catalogue::Read("en", ".json"))) {
		faults.Expect(!IsBlank(text) && tokensOf(text) == tokensOf(portuguese.At(key)), key, " has other tokens");
		for (const std::string& token : tokensOf(text)) {
			const bool isSkillNumber = token.starts_with("<sv:") || token.starts_with("<sd:");
			faults.Expect(!isSkillNumber || skillNumbers.contains(token.substr(4)), key, ": what is ", token, ">");
		}
		const std::size_t longest = key.ends_with("notification_title") ? 50 : 150;
		const bool fits = !key.contains("notification_") ||
			std::max(Utf16Length(text), Utf16Length(portuguese.At(key))) <= longest;
		faults.Expect(fits, key, " is too long");
		const bool isToast = key.ends_with("_toast") || toasts.contains(key);
		const bool canBeRead = !isToast || std::max(Utf16Length(text), Utf16Length(portuguese.At(key))) <= 28;
		faults.Expect(canBeRead, key, " is too long to be read in the second for which a toast is shown");
	}
}
