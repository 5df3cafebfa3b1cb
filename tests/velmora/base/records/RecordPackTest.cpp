/*
 * Packs a record with many kinds of members into bytes, unpacks it into a fresh one and compares
 * the two through their JSON. The descriptor of a type drives both directions, and each List
 * method names the members it covers. Unpacking consumes the front of the view, so records can
 * follow one another in one buffer.
 */
#include "velmora/base/records/RecordPack.h"

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/collections/OrderedSet.h"
#include "velmora/base/time/DateTime.h"

#include <gtest/gtest.h>

namespace {

struct Leaf {
	std::string name;
	double size = 0;
	void List(Members& m) { m("name", name)("size", size); }
};

struct Tree {
	std::int8_t small = 0;
	std::int64_t large = 0;
	JsonValue any;
	DateTime date;
	std::optional<std::string> note;
	std::shared_ptr<Leaf> leaf;
	std::vector<Leaf> leaves;
	Array<std::int32_t> numbers;
	OrderedMap<std::string, std::shared_ptr<Leaf>> byName;
	OrderedMap<std::int32_t, OrderedSet<std::string>> sets;

	void List(Members& m) {
		m("small", small)("large", large)("any", any)("date", date)("note", note)("leaf", leaf)("leaves", leaves);
		m("numbers", numbers)("byName", byName)("sets", sets).Constant("fixed", true);
	}
};

} // namespace

TEST(RecordPack, BringsBackEveryKindOfValue) {
	Tree tree;
	tree.small = -3;
	tree.large = INT64_MIN;
	tree.any = JsonValue::Parse(R"({"a":[1,null]})");
	tree.date = DateTime(2025, 1, 31, 12, 0, 0, DateTimeKind::Utc) + TimeSpan(7);
	// An empty text must come back as a text, not as an absent one.
	tree.note = "";
	tree.leaf = std::make_shared<Leaf>("oak", 0.1);
	// The count is above 255 and the name is long, so neither a one-byte count nor in-place text
	// storage would be enough.
	tree.leaves.assign(300, {"a name that is too long to be kept in place", 2});
	tree.numbers = {1, 2, 3};
	// One leaf is held from two places, and the other entry is null.
	tree.byName = {{"b", tree.leaf}, {"a", nullptr}};
	tree.sets = {{7, {"x", "y"}}, {-1, {}}};

	std::string bytes;
	PackValue(DescriptorOf<Tree>::descriptor, &tree, bytes);
	PackValue(DescriptorOf<Leaf>::descriptor, tree.leaf.get(), bytes);
	std::string_view rest = bytes;
	Tree other;
	Leaf leaf;
	UnpackValue(DescriptorOf<Tree>::descriptor, &other, rest);
	// This starts where the tree ended, so it fails if the tree reads a byte too many or too few.
	UnpackValue(DescriptorOf<Leaf>::descriptor, &leaf, rest);
	EXPECT_EQ(ToJson(other), ToJson(tree));
	EXPECT_EQ(leaf.name, "oak");
	EXPECT_TRUE(rest.empty());
	EXPECT_NE(other.byName.At("b"), tree.leaf);
}
