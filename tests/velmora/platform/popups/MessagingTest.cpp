#include "velmora/platform/popups/controllers/Messaging.h"

#include <gtest/gtest.h>

using namespace velmora::Popups;

TEST(PageMessages, AreTakenApartAndJoinedLikeUrls) {
	const WebViewMessage message = Messaging::BuildMessage("https://host/page?a=1&b=x%26y&a=2#top");
	EXPECT_EQ(message.args.At("b"), "x&y");
	EXPECT_EQ(Messaging::ToUrl(message), "https://host/page?a=1%2C2&b=x%26y");
	EXPECT_EQ(Messaging::BuildMessage("https://Host/Page").path, "host/Page");
	EXPECT_EQ(Messaging::BuildMessage("popuptool://openShop/Gems").path, "openShop/Gems");
	for (const char* link : {"popuptool://close/?a=1", "popuptool://Close"})
		EXPECT_TRUE(Messaging::IsCloseMessage(Messaging::BuildMessage(link))) << link;
	EXPECT_EQ(Messaging::BuildMessage("popuptool://open/page/").path, "open/page/");
	EXPECT_FALSE(Messaging::IsValidMessage(Messaging::BuildMessage("close")));
}
