#include "game/logging/AppLogger.h"
#include "kit/GameLog.h"

#include <gtest/gtest.h>

TEST(AppLogger, StampsTheCallingFunction) {
	EXPECT_EQ(AppLogger::FormatLog("text", "Function", 12), "[Function:12]text");
}

TEST(AppLogger, DataBecomesOneBreadcrumbBeforeTheException) {
	GameLog log;
	const OrderedMap<std::string, std::string> data{{"service", "store"}, {"code", "403"}};
	AppLogger::Exception(std::make_exception_ptr(Exception("refused")), &data);
	EXPECT_EQ(
		log.lines, (std::vector<std::string>{"breadcrumb: | service : store || code : 403 |", "exception: refused"}));
}
