#include "velmora/base/collections/OrderedMap.h"

#include "velmora/base/Exception.h"
#include "velmora/base/collections/OrderedSet.h"

#include <gtest/gtest.h>
#include <map>
#include <memory>
#include <string>

template<class Key, class Value>
static std::string Keys(const OrderedMap<Key, Value>& map) {
	std::string keys;
	for (const auto& [key, value] : map) {
		keys += key;
	}
	return keys;
}

TEST(OrderedMap, KeepsInsertionOrderAndRefillsThePlaceFreedLast) {
	OrderedMap<std::string, int> map{{"a", 1}, {"b", 2}, {"c", 3}, {"d", 4}};
	map.Set("b", 20);
	EXPECT_EQ(Keys(map), "abcd");
	EXPECT_TRUE(map.Remove("a"));
	EXPECT_TRUE(map.Remove("c"));
	EXPECT_FALSE(map.Remove("c"));
	map["e"] = 5;
	EXPECT_EQ(Keys(map), "bed");
	const OrderedMap<std::string, int> copy = map;
	map["f"] = 6;
	map["g"] = 7;
	EXPECT_EQ(Keys(map), "fbedg");
	EXPECT_EQ(Keys(copy), "bed");
	map.Clear();
	map["x"] = 1;
	map["y"] = 2;
	EXPECT_EQ(Keys(map), "xy");
}

TEST(OrderedMap, FindsAndAddsValues) {
	OrderedMap<std::string, int> map{{"a", 1}};
	EXPECT_FALSE(map.TryAdd("a", 2));
	EXPECT_TRUE(map.TryAdd("b", 2));
	EXPECT_EQ(*map.Find(std::string_view("ab").substr(0, 1)), 1);
	EXPECT_EQ(map.Find("c"), nullptr);
	EXPECT_EQ(map.ValueOr("c", 9), 9);
	EXPECT_THROW(map.At("c"), ArgumentException);
	EXPECT_EQ(map.size(), 2U);
}

// Against a plain map, with values that show any place used twice or never freed.
TEST(OrderedMap, StaysSoundThroughManyChanges) {
	OrderedMap<int, std::shared_ptr<int>> map;
	std::map<int, int> expected;
	std::uint32_t random = 1;
	for (int step = 0; step < 20'000; ++step) {
		random = random * 1664525 + 1013904223;
		const int key = static_cast<int>(random >> 16) % 700;
		if (random >> 31) {
			map.Set(key, std::make_shared<int>(step));
			expected[key] = step;
		} else {
			EXPECT_EQ(map.Remove(key), expected.erase(key) == 1);
		}
	}
	ASSERT_EQ(map.size(), expected.size());
	std::size_t seen = 0;
	for (const auto& [key, value] : map) {
		EXPECT_EQ(*value, expected.at(key));
		++seen;
	}
	EXPECT_EQ(seen, expected.size());
}

TEST(OrderedMap, MayChangeWhileItIsWalked) {
	OrderedMap<int, std::string> map{{1, "a text that is too long for the object itself"}, {2, "b"}, {3, "c"}};
	const std::string& first = *map.Find(1);
	std::vector<int> seen;
	for (const auto& [key, value] : map) {
		seen.push_back(key);
		if (key == 2) {
			map.Remove(2);
			map.Remove(3);
			for (int added = 10; added < 40; ++added) {
				map[added];
			}
		}
	}
	EXPECT_EQ(seen.size(), 31U);
	EXPECT_EQ(first.substr(0, 6), "a text");
}

TEST(OrderedSet, HoldsIdentitiesInOrder) {
	const auto first = std::make_shared<int>(1);
	const auto second = std::make_shared<int>(1);
	OrderedSet<std::shared_ptr<int>> set{second, first};
	EXPECT_FALSE(set.Add(first));
	EXPECT_EQ(*set.begin(), second);
	EXPECT_TRUE(set.Remove(second));
	EXPECT_EQ(second.use_count(), 1);
	EXPECT_TRUE(set.Contains(first));
	const OrderedSet<std::shared_ptr<int>> moved = std::move(set);
	EXPECT_EQ(moved.size(), 1U);
}
