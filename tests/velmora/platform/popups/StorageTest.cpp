#include "velmora/base/records/Record.h"
#include "velmora/platform/popups/resources/PopupFile.h"
#include "velmora/platform/popups/rules/CounterStorage.h"

#include <gtest/gtest.h>

using namespace velmora::Popups;
using namespace std::string_literals;

namespace {

Popup FullPopup() {
	return FromJson<Popup>(R"({"id":"sale","offerId":"o1","hashHtml":"h","html":"<p>é</p>","category":"C",
		"images":[{"key":"a.png","url":"http://x/a","templateKey":"a"}],"closeBlockTimeInSeconds":3,"endDate":"2030-01-01",
		"offers":[{"id":"p","supply":2,"initialSupply":5,"price":{"sku":"s","currencies":{"gems":9000000000,"gold":1}},
			"rewards":[{"id":"r","quantity":4}],"metadata":{"$class":"x","$ref":"y"}},{"id":"q"}]})");
}

} // namespace

TEST(PopupFile, KeepsEveryMember) {
	EXPECT_EQ(ToJson(DeserializePopup(SerializePopup(FullPopup()))), ToJson(FullPopup()));
}

TEST(PopupFileLong, DamageEndsInAPopupOrAnException) {
	const std::string bytes = SerializePopup(FullPopup());
	for (std::size_t index = 0; index < bytes.size(); ++index) {
		EXPECT_THROW(DeserializePopup(bytes.substr(0, index)), FormatException) << index;
		for (const char byte : {'\x03', '\x09', '\xFF'}) {
			std::string damaged = bytes;
			damaged[index] = byte;
			try {
				DeserializePopup(damaged);
			} catch (const Exception&) {
			}
		}
	}
}

TEST(CounterStorage, WritesTheFileFormat) {
	CounterStorage storage;
	EXPECT_EQ(storage.Serialize(), "");
	storage.Store("7", 20000, 3);
	storage.Store("7", 20000, 3);
	const std::string bytes =
		"\x25\x01\x37\x3E\x20\x4E\0\0\0\0\0\0\x02\0\0\0\0\0\0\0\x4D\x92\x03\0\0\0\0\0\0\0\x02\0\0\0\0\0\0\0\xC9\x8B"s;
	EXPECT_EQ(storage.Serialize(), bytes);
	EXPECT_EQ(CounterStorage::Deserialize(bytes).Serialize(), bytes);
	EXPECT_THROW(CounterStorage::Deserialize(bytes.substr(0, bytes.size() - 1)), FormatException);
}

TEST(CounterStorage, CountsWithinWindowsAndForgetsTheOldest) {
	CounterStorage storage;
	for (int time = 1; time <= 40; ++time) storage.Store("a", time, time);
	EXPECT_EQ(storage.CountOverDays("a", 40, -1), 0);
	EXPECT_EQ(storage.CountOverDays("a", 40, 6), 7);
	EXPECT_EQ(storage.CountOverDays("a", 40, 99), 30);
	EXPECT_EQ(storage.CountOverSessions("a", 40, 0), 0);
	EXPECT_EQ(storage.CountOverSessions("a", 40, 6), 6);
	EXPECT_EQ(storage.CountOverSessions("a", 40, 99), 10);
	EXPECT_EQ(storage.CountOverDays("b", 40, 6), 0);
}
