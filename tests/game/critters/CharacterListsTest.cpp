/*
 * Checks what lists of critters rely on: their sort order, the offerings for an upgrade and the
 * experience these bring. Entry plays a row of such a list, with plain fields behind the interface
 * that the sorter reads. Sorting happens in place, so a later sort starts from the order that the
 * one before it left, and the result is read as one string of names and ids. The experience test
 * sends the same offerings through three overloads and expects one total.
 */
#include "game/critters/OfferingXpHelper.h"
#include "game/critters/OptimizedCharacterSorter.h"
#include "game/critters/UpgradeOffering.h"
#include "kit/CritterWorld.h"

#include <gtest/gtest.h>

namespace {

struct Entry : ISortableCharacterData {
	std::string name_;
	std::int32_t rank_ = 0;
	std::int32_t level_ = 0;
	std::int32_t rarity_ = 0;
	std::shared_ptr<NewCharacterHandler> character_;
	std::int32_t partyIndex_ = UnknownPartyIndex;
	bool isConsumable_ = false;
	bool isSelected_ = false;
	bool canRankUp_ = false;
	bool isNew_ = false;
	std::string uniqueId_;

	Entry(std::string name, std::int32_t rank, std::int32_t level, std::int32_t rarity)
		: name_(std::move(name)), rank_(rank), level_(level), rarity_(rarity) {}

	const std::shared_ptr<NewCharacterHandler>& character() const override { return character_; }
	std::int32_t partyIndex() const override { return partyIndex_; }
	bool isConsumable() const override { return isConsumable_; }
	bool isSelected() const override { return isSelected_; }
	bool canRankUp() const override { return canRankUp_; }
	std::int32_t rank() const override { return rank_; }
	std::int32_t level() const override { return level_; }
	std::int32_t rarity() const override { return rarity_; }
	std::string_view name() const override { return name_; }
	bool isNewCharacter() const override { return isNew_; }
	std::string_view uniqueId() const override { return uniqueId_; }
};

std::string NamesOf(const std::vector<Entry>& entries) {
	std::string names;
	for (const Entry& entry : entries) names += entry.name_ + entry.uniqueId_;
	return names;
}

} // namespace

TEST(OptimizedCharacterSorter, ModesBreakTiesInTheirOwnOrder) {
	// Numbers sort downwards, names upwards. By level, d leads a and c through its rank, and c
	// beats a through its rarity. By rarity, c leads with 5, then rank decides: b and e with 3, d
	// with 2, a with 1. Only their names tell b and e apart.
	std::vector<Entry> entries{{"a", 1, 9, 1}, {"b", 3, 2, 1}, {"c", 1, 9, 5}, {"d", 2, 9, 1}, {"e", 3, 2, 1}};
	const std::pair<OrderingMode, const char*> cases[] = {{OrderingMode::Rank, "bedca"}, {OrderingMode::Level, "dcabe"},
		{OrderingMode::Rarity, "cbeda"}, {OrderingMode::DexNumber, "bedca"}};
	for (const auto& [mode, names] : cases) {
		OptimizedCharacterSorter::Sort(entries, mode);
		EXPECT_EQ(NamesOf(entries), names) << NameOf(mode);
	}
}

TEST(OptimizedCharacterSorter, ThePartyStandsFirst) {
	CritterWorld world;
	// The empty middle place must match no entry, although six of the entries below have no
	// critter either.
	const IPartyProvider::Party party{world.Live("rat"), nullptr, world.Live("rat")};
	// The entries start out equal, so the marks set below decide, and after them the id.
	std::vector<Entry> entries(8, Entry("x", 1, 1, 1));
	for (std::size_t i = 0; i < entries.size(); ++i) entries[i].uniqueId_ = std::to_string(i);
	entries[7].character_ = party[0];
	entries[6].character_ = party[2];
	entries[5].partyIndex_ = 1;
	entries[4].isSelected_ = true;
	entries[3].isConsumable_ = true;
	entries[2].isNew_ = true;
	entries[1].canRankUp_ = true;
	OptimizedCharacterSorter::Sort(entries, OrderingMode::Level, party);
	// Party places 0, 1 and 2 lead, whether known by critter or by index, then come selected,
	// consumable and new entries. Being ready to rank up counts for nothing here, but comes right
	// after selection in the evolution order below.
	EXPECT_EQ(NamesOf(entries), "x7x5x6x4x3x2x0x1");
	OptimizedCharacterSorter::SortForEvolution(entries, OrderingMode::Level, party);
	EXPECT_EQ(NamesOf(entries), "x7x5x6x4x1x3x2x0");
	EXPECT_EQ(OptimizedCharacterSorter::FindCharacterIndex(entries, party[2].get()), 2);
	// Entries without a critter are no match for null.
	EXPECT_EQ(OptimizedCharacterSorter::FindCharacterIndex(entries, nullptr), -1);
}

TEST(UpgradeOffering, ConsumablesSortByTheirRank) {
	EXPECT_TRUE(UpgradeOffering().isNull());
	const UpgradeOffering offering(Guid::New(), ItemType::RankUpConsumable4);
	EXPECT_TRUE(offering.isConsumable() && !offering.isNull());
	// RankUpConsumable4 counts as rank 3, since ranks start at 0.
	EXPECT_EQ(offering.rank(), 3);
	EXPECT_EQ(offering.rarity(), 3);
	EXPECT_EQ(offering.uniqueId(), "RankUpConsumable4");
}

TEST(OfferingXpHelper, EveryFormGivesTheSame) {
	using OfferingXpHelper::CalculateOfferingXp;
	CritterWorld world;
	const auto atTheEnd = world.Live("rat", 9);
	const Economy economy(world.economyData);
	const std::vector<UpgradeOffering> offerings{{Guid::New(), atTheEnd}, {Guid::New(), ItemType::XpConsumable2}, {},
		{Guid::New(), ItemType::XpConsumable2}, {Guid::New(), ItemType::RankUpConsumable3}};
	EXPECT_EQ(CalculateOfferingXp(economy, offerings), 1090);
	// The critter stands in both lists and is still counted once. The rank consumable and the
	// empty entries add nothing, and neither does the soft currency below.
	EXPECT_EQ(CalculateOfferingXp(economy, std::vector{atTheEnd, {}}, offerings), 1090);
	const std::vector<std::shared_ptr<ICharacterInstance>> saved{nullptr, atTheEnd->instance()};
	EXPECT_EQ(CalculateOfferingXp(economy, saved, {{ItemType::XpConsumable2, 2}, {ItemType::SoftCurrency, 9}}), 1090);

	// Index 8 is the last level that a critter at level 9 has paid for. The economy reads the
	// changed repository at once, and the sum stops at INT64_MAX instead of overflowing.
	world.economyData.xpCurvesByRank[0].xpRequiredToLevelUpByLevel[8] = INT64_MAX - 5;
	EXPECT_EQ(CalculateOfferingXp(economy, offerings), INT64_MAX);
}
