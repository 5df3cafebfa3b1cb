/*
 * Parsing hands values to the options' actions in the order given, returns false when help is
 * asked for and throws on wrong usage.
 */
#include "velmora/engine/CommandLine.h"

#include <gtest/gtest.h>

TEST(CommandLine, ReadsAndExplainsItsOptions) {
	std::string taken;
	const auto take = [&taken](const std::string& value) { taken += value + ";"; };
	const CommandLine line{"play", "Plays.",
		{{"--data", "FOLDER", "where", take}, {"--verbose", "", "more", take}, {"", "URL", "a link", take}}};
	const auto parse = [&line](std::vector<const char*> arguments) { return line.Parse(arguments); };

	EXPECT_TRUE(parse({"--verbose", "--data", "-x", "game://a"}));
	// An option without a value passes its own name, and -x is taken as the value of --data.
	EXPECT_EQ(taken, "--verbose;-x;game://a;");
	EXPECT_FALSE(parse({"-h"}));
	EXPECT_FALSE(parse({"--verbose", "--help"}));
	EXPECT_THROW(parse({"--data"}), UsageException);
	EXPECT_THROW(parse({"--data", ""}), UsageException);
	EXPECT_THROW(parse({"-x"}), UsageException);
	EXPECT_TRUE(line.Help().contains("\n  --data FOLDER     where\n")) << line.Help();
}
