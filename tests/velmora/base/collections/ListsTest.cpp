#include "velmora/base/collections/Lists.h"

#include <gtest/gtest.h>

#include <array>
#include <memory>

using Keyed = std::pair<char, std::optional<int>>;

TEST(Lists, TheFirstOfEqualKeysIsTheBest) {
	const std::vector<Keyed> items{{'a', {}}, {'b', 2}, {'c', 5}, {'d', {}}, {'e', 5}, {'f', 2}};
	EXPECT_EQ(MinBy(items, &Keyed::second).first, 'b');
	EXPECT_EQ(MaxBy(items, &Keyed::second).first, 'c');
	const std::vector<Keyed> withoutKeys{{'a', {}}, {'b', {}}};
	EXPECT_EQ(MinBy(withoutKeys, &Keyed::second).first, 'b');

	const auto itself = [](const auto& item) { return item; };
	EXPECT_EQ(MinBy(std::vector<std::shared_ptr<int>>(), itself), nullptr);
	EXPECT_THROW(MinBy(std::vector<int>(), itself), InvalidOperationException);
}

TEST(Lists, TheLastItemFillsTheGap) {
	std::vector items{'a', 'b', 'c', 'd'};
	SwapRemoveAt(items, 1);
	EXPECT_EQ(AsArrayItems(items), "a,d,c");
	SwapRemoveAt(items, 2);
	EXPECT_EQ(AsArrayItems(items), "a,d");
	EXPECT_THROW(SwapRemoveAt(items, 2), ArgumentException);
}

TEST(Lists, ListsOfFixedLengthKeepIt) {
	std::array target{1, 2, 3};
	EXPECT_THROW(CopyIntoReadOnly(std::vector{7, 8}, target), OverflowException);
	EXPECT_EQ(target[0], 1);
	CopyIntoReadOnly(std::vector{7, 8, 9}, target);
	EXPECT_EQ(AsArrayItems(target), "7,8,9");
}
