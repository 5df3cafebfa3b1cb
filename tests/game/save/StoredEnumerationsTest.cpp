#include "game/rules/CharacterAge.h"
#include "game/save/storages/StorageConfig.h"
#include "game/save/storages/StorageType.h"
#include "velmora/base/records/Members.h"
#include "velmora/base/text/Numbers.h"

#include <gmock/gmock.h>

#include <map>
#include <set>

using namespace testing;

namespace {

// Finds the enumerations that records write as numbers, by following all that their members can hold.
class NumberedEnumerations {
public:
	// The names in order, by enumeration. A number stands where it does not simply follow: "None First Second 99 Last".
	std::map<std::string_view, std::string> names;

	void Visit(const TypeDescriptor& type, void* value, bool asNumber = true) {
		switch (type.kind) {
		case TypeKind::Enum:
			if (asNumber) Add(type.names());
			return;
		case TypeKind::Set: return Visit(*type.key, nullptr, asNumber);
		case TypeKind::Map: return Visit(*type.element, AddEntry(type, value), asNumber);
		case TypeKind::List:
		case TypeKind::Array: type.resize(value, 1); return Visit(*type.element, ElementAt(type, value, 0), asNumber);
		case TypeKind::Pointer:
		case TypeKind::Optional: return Visit(*type.element, type.create(value, nullptr), asNumber);
		case TypeKind::Record: return VisitMembers(type.table(value), value);
		default: return;
		}
	}

private:
	void Add(const EnumInfo& enumeration) {
		std::string& text = names[enumeration.name()];
		text.clear();
		std::int64_t next = 0;
		for (const auto& [value, name] : enumeration.values()) {
			if (!text.empty()) text += " ";
			if (value != next) text += ToText(value) + " ";
			text += name;
			next = value + 1;
		}
	}

	// Keys are written as names.
	static void* AddEntry(const TypeDescriptor& type, void* map) {
		const std::string text;
		const std::int64_t number = 0;
		return type.put(map, type.key->kind == TypeKind::Text ? static_cast<const void*>(&text) : &number);
	}

	void VisitMembers(const MemberTable& table, void* record) {
		if (!visited.insert(&table).second) return;
		for (const Member& member : table.members()) {
			const bool asNumber = member.enums == EnumRule::Number && member.numbers == NumberRule::Plain;
			if (!member.constant) Visit(*member.descriptor, member.In(record), asNumber);
		}
	}

	std::set<const MemberTable*> visited;
};

} // namespace

TEST(StoredEnumerations, KeepTheirNumbers) {
	const std::map<std::string_view, std::string> stored{
		{"CharacterAge", "Undefined Baby Adult"},
		{"CharacterItemEffect",
			"Undefined FlatAttack AttackPercentage FlatDefense DefensePercentage FlatHealth HealthPercentage "
			"FlatCriticalChance CriticalChancePercentage FlatCriticalDamage CriticalDamagePercentage FlatResistance "
			"ResistancePercentage FlatAccuracy AccuracyPercentage FlatSpeed SpeedPercentage FlatLifeSteal "
			"LifeStealPercentage"},
		{"EquipmentType", "Undefined Weapon HeadWear Accessory Collar Armor Boot"},
		{"FeatureType",
			"Undefined Dungeons Breeding SpeedButton CritterDex DailyQuests Training Gears Map AutoCapture"},
		{"Gender", "Undefined Male Female"},
		{"NotificationPreference", "NotDetermined Denied Authorized"},
		{"QuestDifficulty", "Easy Medium Hard"},
		{"QuestType",
			"Undefined Login CaptureWildCritters BreedCritters AcquireEquipments UpgradeEquipments PurchaseItems "
			"BeatEnemies WinBattles PlayTime"},
		{"Rarity", "Undefined Common Uncommon Rare Epic Legendary Mythic"},
		{"RewardMetadataKey",
			"None Rank Level Rarity EquipmentSlot Skill0Id Skill1Id Skill2Id Skill3Id Skill4Id Skill5Id UniqueId "
			"Gender "
			"MainEffect SecondaryEffect0 SecondaryEffect1 SecondaryEffect2 SecondaryEffect3"},
		{"RewardSource",
			"Undefined DailyQuest Store StoreTimeGatedProductPurchase Afk Dungeon CharacterBreeding EquipmentSell "
			"CharacterSell Dex CharacterCapture NewGame Cheats CacheSetup AdsReward 16 BattleWaveReward "
			"BattleFarmReward BattleBossReward BattleCaptureReward FreeTimedCurrencyClaim FreeStoreProductClaim "
			"FreeStoreGiftClaim BadgeReward Tutorial FeatureUnlock DungeonSweep EmptyPartyBugFix"},
		{"RewardType", "Undefined Item Equipment Character"},
		{"SetEffect",
			"Undefined AttackPercentage DefensePercentage LifePercentage CritChancePercentage Accuracy Resistance "
			"LifeStealPercentage CooldownReduction MaxHpDestructionPercentage AutoAttackTrigger BonusHealPercentage "
			"DamagePerLifeMissingPercentage FreezeChance PoisonChance"},
		{"SkillInstanceState", "Undefined Disabled Locked AvailableForPurchase Available"},
		{"SkillPool", "Undefined Base Second Third Random Role Trait Passive"},
		{"TutorialStep", "NotStarted Triggered Step_2 Step_3 Step_4 Step_5 Step_6 Step_7 Step_8 99 Done"},
	};
	NumberedEnumerations found;
	for (const StorageType* type : StorageConfig::Types()) {
		const auto storage = type->create();
		found.Visit(type->descriptor, const_cast<void*>(type->record(*storage)));
	}
	found.Visit(DescriptorOf<CharacterAge>::descriptor, nullptr); // a profile holds it within a text
	for (const auto& [enumeration, names] : found.names) {
		const auto known = stored.find(enumeration);
		EXPECT_EQ(names, known == stored.end() ? "" : known->second)
			<< "Saves hold a " << enumeration
			<< " as its number. If that changes, older saves mean something else. So a "
			<< "new value comes at the end, there and in the list above.";
	}
	EXPECT_EQ(found.names.size(), stored.size());
}
