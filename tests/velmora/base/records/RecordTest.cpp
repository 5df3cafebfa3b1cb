/*
 * Reads, writes, copies and compares records whose List methods name their members and attach
 * rules to them. The same lists serve JSON text, JSON values, in-place filling, cloning and single
 * fields read from text. Many tests write the result back to JSON, so one string covers the whole
 * record. Failures are compared by message, which carries the line and the path to the member.
 */
#include "velmora/base/records/Record.h"
#include "velmora/base/Guid.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/collections/OrderedSet.h"
#include "velmora/base/time/DateTime.h"

#include <gtest/gtest.h>

namespace {

// The gap before 4 leaves 3 as a number without a name.
ENUM_OF(std::uint8_t, Rarity, Undefined, Common, Rare, Epic = 4);
// Steam equals Fire and Earth together, which matters when flags are written as names.
ENUM_OF(std::uint16_t, Traits, None, Fire = 1, Earth = 2, Steam = 3, Water = 8);
ENUM(SkillFlag, None, Quick, Strong);

struct Item {
	std::string id;
	std::uint8_t level = 0;

	// A rule applies to the member named just before it, so a level of 0 is left out while an
	// empty id is written.
	void List(Members& m) { m("Id", id)("Level", level).OmitDefault(); }
};

// The initial values differ from zero or empty on purpose in several members, so a test can tell
// "left alone" from "reset", and "appended" from "replaced".
struct Critter {
	std::int64_t xp = 7;
	float speed = 33.33f;
	Rarity rarity = Rarity::Common;
	std::optional<std::string> name;
	DateTime seen;
	std::vector<int> list{1};
	Array<int> array{1, 2};
	OrderedSet<std::string> tags{"old"};
	OrderedMap<Rarity, std::shared_ptr<Item>> items;
	std::shared_ptr<Item> held = std::make_shared<Item>();
	JsonValue extra;

	void List(Members& m) {
		m("Xp", xp)("Speed", speed)("Rarity", rarity)("Name", name)("Seen", seen)("List", list)("Array", array);
		m("Tags", tags)("Items", items)("Held", held)("Extra", extra).OmitEmpty().Constant("SaveOnCloud", true);
	}
};

// Reads one member and gives what became of it, or "fails".
template<class Record>
std::string Read(const std::string& value) {
	// Reading and writing back in one step shows the stored value in its written form. Other
	// exception types pass through and fail the test.
	try {
		return ToJson(FromJson<Record>("{\"v\":" + value + "}"));
	} catch (const JsonException&) {
		return "fails";
	}
}

// When nothing is thrown, the returned text matches no expected message, so the comparison fails
// visibly.
std::string MessageOf(const std::function<void()>& action) {
	try {
		action();
		return "no failure";
	} catch (const JsonException& error) {
		return error.message();
	}
}

} // namespace

TEST(Record, WritesMembersInTheirOrder) {
	Critter critter;
	// Epic goes in before Common and is written first: the map keeps insertion order, not the
	// order of the numbers. Keys are written as names, while the plain member appears as the
	// number 1.
	critter.items[Rarity::Epic] = nullptr;
	critter.items[Rarity::Common] = std::make_shared<Item>("a", 3);
	const std::string text = R"({"Xp":7,"Speed":33.33,"Rarity":1,"Name":null,"Seen":"0001-01-01T00:00:00","List":[1],)"
							 R"("Array":[1,2],"Tags":["old"],"Items":{"Epic":null,"Common":{"Id":"a","Level":3}},)"
							 R"("Held":{"Id":""},"SaveOnCloud":true})";
	EXPECT_EQ(ToJson(critter), text);
	// Writing directly and writing by way of a JSON value must give the same text.
	EXPECT_EQ(ToJsonValue(critter).Write(), text);
	EXPECT_EQ(ToJson(Item{"a", 0}, JsonStyle::Indented), "{\n  \"Id\": \"a\"\n}");
}

TEST(Record, ReadsBackWhatItWrote) {
	// Comparing the text both before and after reading catches a value that is written correctly
	// but read back differently.
	const auto check = []<class T>(const T& value, const std::string& text) {
		EXPECT_EQ(ToJson(value), text);
		EXPECT_EQ(ToJson(FromJson<T>(text)), text);
	};
	check(DateTime(), R"("0001-01-01T00:00:00")");
	check(DateTime(2025, 1, 31, 12, 0, 0, DateTimeKind::Utc), R"("2025-01-31T12:00:00Z")");
	check(TimeSpan(1, 2, 3), R"("01:02:03")");
	check(Guid(1, 2), R"("00000000-0000-0001-0000-000000000002")");
	check(-1.0 / 0.0, R"("-Infinity")");
	check(std::vector<float>{0.1f, 16777216.0f, 3.4028235e38f}, "[0.1,16777216.0,3.4028235E+38]");
	check(UINT64_MAX, "18446744073709551615");
}

TEST(Record, PopulatesInPlace) {
	Critter critter;
	const std::shared_ptr<Item> held = critter.held;
	held->level = 9;
	const std::shared_ptr<Item> replaced = critter.items[Rarity::Rare] = std::make_shared<Item>("old", 1);
	critter.items[Rarity::Epic] = std::make_shared<Item>("kept", 1);
	// Names match without regard to case, the key "2" stands for Rare, and unknown members are
	// skipped. List grows to 1, 2 and Tags gains "new", but Array is replaced. The constant in the
	// text is accepted and has no member to change.
	Populate(critter, R"({"list":[2],"ARRAY":[3],"Tags":["new","old"],"Held":{"Id":"h"},"Items":{"2":{"Id":"new"}},
		"Unknown":[{}],"SaveOnCloud":false,"Extra":{"any":[1]}})");
	EXPECT_EQ(critter.xp, 7);
	EXPECT_EQ(critter.list, (std::vector{1, 2}));
	EXPECT_EQ(critter.array, (Array<int>{3}));
	EXPECT_EQ(ToJson(critter.tags), R"(["old","new"])");
	EXPECT_EQ(held->id, "h");
	// Held is filled in the object it already points to, so a level absent from the text stays 9.
	EXPECT_EQ(held->level, 9);
	// A map entry, by contrast, gets a new object: the old one keeps its id, and the new one does
	// not inherit level 1. Keys absent from the text stay.
	EXPECT_EQ(replaced->id, "old");
	EXPECT_EQ(ToJson(critter.items), R"({"Rare":{"Id":"new"},"Epic":{"Id":"kept","Level":1}})");
	EXPECT_EQ(critter.extra["any"].size(), 1u);
	// Null clears a pointer and empties a list, where a list in the text would append.
	Populate(critter, R"({"Held":null,"List":null})");
	EXPECT_EQ(critter.held, nullptr);
	EXPECT_TRUE(critter.list.empty());
}

TEST(Record, ClonesShareNothing) {
	Critter critter;
	critter.items[Rarity::Rare] = std::make_shared<Item>("a", 1);
	critter.name = "Bo";
	Critter copy = Clone(critter);
	EXPECT_TRUE(Equals(copy, critter));
	// Changing the item in the copy must not reach the original, so the objects behind pointers
	// are cloned too.
	copy.items[Rarity::Rare]->level = 2;
	EXPECT_EQ(critter.items[Rarity::Rare]->level, 1);
	EXPECT_FALSE(Equals(copy, critter));

	const std::shared_ptr<Item> held = copy.held;
	critter.held->id = "copied";
	CopyFrom(copy, critter);
	// Copying into an existing record reuses the object its pointer holds, so others who share
	// that object see the new id.
	EXPECT_EQ(copy.held, held);
	EXPECT_EQ(held->id, "copied");
	EXPECT_TRUE(Equals(copy, critter));
	// An entry with a null value still counts as a difference from no entry.
	critter.items.Set(Rarity::Epic, nullptr);
	EXPECT_FALSE(Equals(copy, critter));
	EXPECT_EQ(Clone(std::make_shared<Item>("p", 1))->id, "p");
}

TEST(Record, NamesPlaceAndLineOfAFailure) {
	struct Wallet {
		std::vector<Item> items;
		OrderedMap<std::string, Rarity> rarities;
		void List(Members& m) { m("items", items)("rarities", rarities); }
	};
	// The unknown member holds a brace and an escaped quote inside a string, which must not
	// confuse the skipping. The level stands on the fourth line, in the second item, hence
	// items[1].
	EXPECT_EQ(
		MessageOf([] { FromJson<Wallet>("{\"x\":[\"}\\\"\"],\n\"items\":[{},\n{\"Id\":\"a\",\n\"Level\": 300}]}"); }),
		"line 4: items[1].Level: expected a whole number from 0 to 255, found 300");
	// A value parsed beforehand has no lines any more, so the message has the path alone.
	EXPECT_EQ(MessageOf([] { FromJson<Wallet>(JsonValue::Parse(R"({"rarities":{"a":"Odd"}})")); }),
		"rarities.a: expected one of Undefined, Common, Rare, Epic, found \"Odd\"");
	EXPECT_EQ(MessageOf([] { FromJson<Wallet>("[]"); }), "line 1: expected an object, found an array");
}

// Reads the same JSON into members of different widths and rules. A fallback gives 0, not the
// initial 5, so the two can be told apart.
TEST(Record, ReadsNumbersByTheirMembersRule) {
	struct Plain {
		std::int32_t v = 5;
		void List(Members& m) { m("v", v); }
	};
	// Halves go to the even neighbour: 2.5 gives 2 and 3.5 gives 4. Texts, booleans, null and
	// arrays give 0, but a number that does not fit fails.
	struct Balance {
		std::uint8_t v = 5;
		void List(Members& m) { m("v", v).Balance(); }
	};
	// Fractions are cut here, so 3.5 gives 3, and 3e9 is accepted because it fits 64 bits.
	struct Lenient {
		std::int64_t v = 5;
		void List(Members& m) { m("v", v).Lenient(); }
	};
	// With a byte, a fraction or an exponent gives 0 instead of being cut, and so does the text
	// "300"; the plain number 300 fails.
	struct LenientByte {
		std::uint8_t v = 5;
		void List(Members& m) { m("v", v).Lenient(); }
	};
	struct Case {
		std::string json, plain, balance, lenient, lenientByte;
	};
	const Case cases[] = {
		{"3", "3", "3", "3", "3"},
		{"2.5", "fails", "2", "2", "0"},
		{"3.5", "fails", "4", "3", "0"},
		{"\"12\"", "12", "0", "12", "12"},
		{"\"12.9\"", "fails", "0", "0", "0"},
		{"\"300\"", "300", "0", "300", "0"},
		{"true", "fails", "0", "0", "0"},
		{"null", "fails", "0", "0", "0"},
		{"[]", "fails", "0", "0", "0"},
		{"300", "300", "fails", "300", "fails"},
		{"3e9", "fails", "fails", "3000000000", "0"},
		{"1e30", "fails", "fails", "fails", "0"},
		{"18446744073709551615", "fails", "fails", "fails", "fails"},
	};
	const auto expected = [](const std::string& value) { return value == "fails" ? value : "{\"v\":" + value + "}"; };
	for (const Case& each : cases) {
		EXPECT_EQ(Read<Plain>(each.json), expected(each.plain)) << each.json;
		EXPECT_EQ(Read<Balance>(each.json), expected(each.balance)) << each.json;
		EXPECT_EQ(Read<Lenient>(each.json), expected(each.lenient)) << each.json;
		EXPECT_EQ(Read<LenientByte>(each.json), expected(each.lenientByte)) << each.json;
	}
}

TEST(Record, ReadsNamesOfBalanceData) {
	struct Safe {
		Rarity v = Rarity::Rare;
		void List(Members& m) { m("v", v).SafeStringEnum(); }
	};
	struct Flags {
		Traits v = Traits::Water;
		void List(Members& m) { m("v", v).StringFlags(); }
	};
	// The initial element is gone from the results below, so this rule replaces the list where an
	// ordinary list would append.
	struct Lists {
		std::vector<SkillFlag> v{SkillFlag::Strong};
		void List(Members& m) { m("v", v).StringFlagsList(); }
	};
	struct Number {
		Rarity v = Rarity::Rare;
		void List(Members& m) { m("v", v).Balance(); }
	};
	// Enums under these rules are written as quoted names, so the helper adds the quotes.
	const auto check = [](const std::string& read, const std::string& value) {
		EXPECT_EQ(read, value == "fails" ? value : "{\"v\":\"" + value + "\"}");
	};
	// Spaces around the name and its case are ignored.
	check(Read<Safe>(R"(" EPIC ")"), "Epic");
	check(Read<Safe>(R"("4")"), "Epic");
	check(Read<Safe>("2"), "Rare");
	check(Read<Safe>(R"("epik")"), "Undefined");
	check(Read<Safe>(R"("")"), "Undefined");
	check(Read<Safe>("null"), "fails");
	check(Read<Flags>(R"("Fire, water")"), "Fire,Water");
	// The unknown name is dropped. Fire and Earth make 1 + 2 = 3, which also contains Steam, so
	// three names are written.
	check(Read<Flags>(R"("Fire,Odd,Earth")"), "Fire,Earth,Steam");
	check(Read<Flags>(R"("")"), "");
	// The number does not fit the 16 bits of the enum, so it fails instead of being cut.
	check(Read<Flags>(R"("70000")"), "fails");
	check(Read<Flags>("null"), "fails");
	// Unknown names and None are dropped, but repeats stay.
	check(Read<Lists>(R"("quick,odd,None,QUICK")"), "Quick,Quick");
	check(Read<Lists>(R"("  ")"), "");
	check(Read<Lists>("null"), "");
	check(Read<Number>(R"("epic")"), "Epic");
	// A number without a name is kept and written as its digits.
	check(Read<Number>("99"), "99");
	check(Read<Number>("true"), "Undefined");
}

TEST(Record, TakesOldNamesTextMembersAndRequiredOnes) {
	struct Entry {
		int count = 0;
		Item item;
		// Two old names lead to one member, and the item is kept as JSON inside a string.
		void List(Members& m) { m("count", count).OldName("amount").OldName("n").Required()("item", item).Text(); }
	};
	const Entry entry = FromJson<Entry>(R"({"n":2,"item":"{\"Id\":\"a\"}"})");
	EXPECT_EQ(ToJson(entry), R"({"count":2,"item":"{\"Id\":\"a\"}"})");
	// The current name wins even when an old one follows it in the text.
	EXPECT_EQ(FromJson<Entry>(R"({"count":1,"amount":2})").count, 1);
	EXPECT_EQ(MessageOf([] { FromJson<Entry>("{}"); }), "line 1: count is missing");
	// The inner text counts its lines from 1 again, so the message gives both the outer place and
	// the inner one.
	EXPECT_EQ(MessageOf([] { FromJson<Entry>(R"({"count":1,"item":"{\"Level\":-1}"})"); }),
		"line 1: item: in the JSON kept as text, line 1: Level: expected a whole number from 0 to 255, found -1");
}

namespace {

// The interface lists no members and cannot be created, so a reader has to be told which class to
// make.
struct IShape {
	virtual ~IShape() = default;
	virtual int corners() const = 0;
};

// The two bases cannot both begin at the address of the object, so converting between them and
// Polygon must be a real cast.
struct Polygon : Item, IShape {
	int count = 0;
	int corners() const override { return count; }
	void List(Members& m) {
		// Listing the base first puts its members ahead of the class's own in the JSON.
		Item::List(m);
		m("corners", count);
	}
};

// NewFromJson creates the object before it is filled. List is virtual, so filling and writing
// reach the members of the class that was chosen.
struct Problem {
	std::string type;
	virtual ~Problem() = default;
	virtual void List(Members& m) { m("@type", type); }
	static std::shared_ptr<Problem> NewFromJson(const JsonValue& json);
};

struct Refusal : Problem {
	int code = 0;
	void List(Members& m) override {
		Problem::List(m);
		m("code", code);
	}
};

std::shared_ptr<Problem> Problem::NewFromJson(const JsonValue& json) {
	// A missing or unknown type gives the base class, which still keeps the name it read, so "odd"
	// is written back.
	return json["@type"] == "refusal" ? std::make_shared<Refusal>() : std::make_shared<Problem>();
}

} // namespace

TEST(Record, ReadsInterfacesAndDerivedClasses) {
	struct Figure {
		std::vector<std::shared_ptr<IShape>> shapes;
		void List(Members& m) { m.As<Polygon>("shapes", shapes); }
	};
	const Figure figure = FromJson<Figure>(R"({"shapes":[{"Id":"a","corners":3},null]})");
	EXPECT_EQ(figure.shapes[0]->corners(), 3);
	EXPECT_EQ(ToJson(figure), R"({"shapes":[{"Id":"a","corners":3},null]})");

	const std::string text = R"([{"@type":"refusal","code":5},{"@type":"odd"}])";
	const auto problems = FromJson<std::vector<std::shared_ptr<Problem>>>(text);
	EXPECT_EQ(ToJson(problems), text);
	EXPECT_EQ(dynamic_cast<Refusal&>(*problems[0]).code, 5);
	// Clone refuses objects of this kind with an exception.
	EXPECT_THROW(Clone(problems), InvalidOperationException);
}

TEST(Record, ReadsFieldsFromText) {
	Critter critter;
	const auto read = [&critter](const char* name, std::string_view text) {
		// The result of Find is used unchecked, so the name must be one that the record lists.
		const Member& member = *TableOf(critter).Find(name);
		return ReadText(*member.descriptor, member.In(&critter), text);
	};
	EXPECT_TRUE(read("Speed", "2.5") && read("Rarity", "rare") && read("Name", "Bo") && read("Seen", "2025-01-31"));
	EXPECT_EQ(critter.speed, 2.5f);
	EXPECT_EQ(critter.rarity, Rarity::Rare);
	EXPECT_EQ(critter.name, "Bo");
	EXPECT_EQ(critter.seen.day(), 31);
	// Text that does not fit, or a member that holds an object, gives false instead of an
	// exception. With || one success among the three is enough to fail the test.
	EXPECT_FALSE(read("Rarity", "odd") || read("Xp", "1.5") || read("Held", "x"));
}
