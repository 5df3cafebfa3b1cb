/*
 * Runs cmake/summary.awk on made-up logs of test processes and checks its exit status and what it
 * prints. The path is relative, so the test has to start in the folder that holds cmake, with awk
 * at hand.
 */
#include "kit/TestFolder.h"
#include "velmora/engine/device/Files.h"

#include <gtest/gtest.h>

#include <cstdlib>

TEST(Summary, NoFailureOfAProcessIsOverlooked) {
	const std::string passed = "[ RUN      ] A.One\n[       OK ] A.One (1 ms)\n";
	const std::string begun = "[ RUN      ] A.Two\n";
	// The result follows text without a line end, as when a test prints half a line, so the script
	// must find the mark in the middle of a line.
	const std::string failed = begun + "half a line[  FAILED  ] A.Two (1 ms)\n";
	const std::string end = "[==========] 2 tests from 1 test suite ran. (2 ms total)\n";
	// This process ran nothing and ended well. It is the other log of each case, so a failure must
	// be found although one of the two processes is fine.
	const std::string none = "[==========] 0 tests from 0 test suites ran. (0 ms total)\nended with 0\n";
	struct Case {
		const char* name;
		std::string log;
		const char* failure; // what the summary says
	};
	// Without a failure text, the script must succeed. A crash is a test that began and has no
	// result: A.Two, followed by "ended with 139". An exit code of 0 does not excuse it, nor does
	// a log without any "ended with" line.
	const Case cases[] = {
		{"all pass", passed + begun + "half a line[       OK ] A.Two (1 ms)\n" + end + "ended with 0\n", nullptr},
		{"a test fails", failed + passed + end + "ended with 1\n", "A.Two (1 ms)"},
		{"a test crashes", passed + begun + "ended with 139\n", "A.Two broke off (exit code 139)"},
		{"a test ends the process", passed + begun + "ended with 0\n", "A.Two broke off (exit code 0)"},
		{"a suite's clean-up fails", passed + "a file is left\n" + passed + end + "ended with 1\n",
			"a file is left\n[  FAILED  ] outside of a test (exit code 1)"},
		{"a suite's clean-up ends the process", passed + "ended with 0\n", "the tests after it did not run"},
		{"leaks after a failed test", failed + passed + end + "ERROR: leaks\nended with 1\n", "ERROR: leaks"},
		{"the disk is full", passed + begun, "logs that break off"},
		{"no test ran", none, "No test matches"},
	};
	const TestFolder folder;
	const std::string first = Files::Join(folder.path(), "first"), log = Files::Join(folder.path(), "log");
	const std::string output = Files::Join(folder.path(), "output");
	Files::WriteAllText(first, none);
	for (const Case& each : cases) {
		SCOPED_TRACE(each.name);
		Files::WriteAllText(log, each.log);
		const std::string command = "awk -v processes=2 -f cmake/summary.awk " + log + " " + first + " >" + output;
		EXPECT_EQ(std::system(command.c_str()) != 0, each.failure != nullptr);
		if (each.failure) EXPECT_TRUE(Files::ReadAllText(output).contains(each.failure));
	}
}
