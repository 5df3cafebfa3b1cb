/*
 * Checks that a NAMED type yields its bare name, with a given prefix joined by a dot and template
 * arguments left out.
 */
#include "velmora/base/text/TypeNames.h"

#include <gtest/gtest.h>

namespace {

struct WalletView {
	NAMED(WalletView);
};

template<class T>
struct EarnCurrency {
	NAMED(EarnCurrency, "catalog.modules.wallet");
};

} // namespace

TEST(TypeNames, AreShortAndFull) {
	EXPECT_EQ(NameOfType<WalletView>().fullName, "WalletView");
	EXPECT_EQ(NameOfType<EarnCurrency<int>>().shortName, "EarnCurrency");
	EXPECT_EQ(NameOfType<EarnCurrency<int>>().fullName, "catalog.modules.wallet.EarnCurrency");
}
