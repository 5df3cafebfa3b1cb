#include "velmora/base/Enum.h"

#include "velmora/base/text/Numbers.h"

#include <gtest/gtest.h>

namespace Orchard {

ENUM(Rarity, None = -1, Common, Rare = 5, Epic, Legendary = 2, Unusual = Rare);
ENUM_OF(std::uint8_t, Traits, Nothing, Fast = 1 << 0, Strong = 1 << 1, Wise = 0x4, All = (Fast | Strong) + Wise);
ENUM_FLAGS(Traits);

class Tree {
public:
	NESTED_ENUM_OF(std::int64_t, Size, Small, Huge = 1'000'000'000'000);
};

} // namespace Orchard

using Orchard::Rarity;
using Orchard::Traits;
using Size = Orchard::Tree::Size;

TEST(Enum, ValuesHaveNames) {
	EXPECT_EQ(NameOf(Rarity::None), "None");
	EXPECT_EQ(NameOf(Rarity::Unusual), "Rare");
	EXPECT_EQ(NameOf(Rarity(77)), "77");
	EXPECT_EQ(NameOf(Traits::All), "All");
	EXPECT_EQ(NameOf(Size::Huge), "Huge");
	EXPECT_EQ(EnumInfoOf<Size>().name(), "Size");
	EXPECT_EQ(
		ValuesOf<Rarity>(), (std::vector{Rarity::None, Rarity::Common, Rarity::Legendary, Rarity::Rare, Rarity::Epic}));
}

TEST(Enum, IsReadFromNamesAndNumbers) {
	EXPECT_EQ(Parse<Rarity>(" legendary "), Rarity::Legendary);
	EXPECT_EQ(Parse<Rarity>("Unusual"), Rarity::Rare);
	EXPECT_EQ(Parse<Rarity>("-1"), Rarity::None);
	EXPECT_EQ(Parse<Traits>("fast, Wise"), Traits::Fast | Traits::Wise);
	EXPECT_TRUE(HasFlag(Parse<Traits>("7"), Traits::Strong));
	Traits untouched = Traits::Fast;
	for (const char* text : {"", ",", "Fast,", "Slow", "256", "-1", "Fast Wise"}) {
		EXPECT_FALSE(TryParse(text, untouched)) << text;
	}
	EXPECT_EQ(untouched, Traits::Fast);
}
