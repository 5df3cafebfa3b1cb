/*
 * Pins down how Result and Error print, branch and compare. Success is a state of its own in a
 * Result and does not depend on whether an exception is present.
 */
#include "velmora/platform/core/Result.h"
#include "korvane/error.pb.h"
#include "velmora/platform/core/Error.h"

#include <gtest/gtest.h>

TEST(ResultTest, SaysWhatBecameOfTheOperation) {
	const auto failure = std::make_exception_ptr(TimeoutException("too slow"));
	EXPECT_EQ(Result<>().ToText(), "Result: IsSuccessful=True Exception=null");
	EXPECT_EQ(Result<>::Error(nullptr).ToText(), "Result: IsSuccessful=False Exception=null");
	EXPECT_EQ(Result<int>::Success(7).ToText(), "Result: IsSuccessful=True, Exception={ null }, Value={ 7 }");
	Protos::Error refusal;
	refusal.set_code("E7");
	// The type is deduced from the argument, so a Protos::Error passed this way is the value of a
	// successful result, not a failure.
	EXPECT_EQ(Result(refusal).ToText(), R"(Result: IsSuccessful=True, Exception={ null }, Value={ code: "E7" })");
	const std::string text = Result<std::string>::Error(failure).ToText();
	EXPECT_TRUE(text.starts_with("Result: IsSuccessful=False, Exception={ TimeoutException: too slow")) << text;
	EXPECT_TRUE(text.ends_with(" }, Value={ null }")) << text;
}

TEST(ResultTest, AFailureWithoutExceptionIsStillAFailure) {
	std::string path;
	const auto match = [&](const Result<int>& result) {
		result.Match([&](int value) { path += std::to_string(value); }, [&](std::exception_ptr) { path += "failed "; });
		result.IfSuccess([&](int) { path += "!"; });
	};
	// The first result adds "failed " and skips IfSuccess. The second is a default result,
	// successful with the value 0, so it adds "0" and then "!".
	match(Result<int>::Error(nullptr));
	match({});
	EXPECT_EQ(path, "failed 0!");
}

TEST(ErrorTest, MetadataTellMoreButMakeNoDifference) {
	struct Derived : Error {
		using Error::Error;
	};
	const Error error("E1", "Failed", {{"a", 1}, {"b", "text"}, {"c", true}});
	// WithMetadata replaces the entries instead of adding to them: a, b and c are gone from the
	// copy.
	const Error other = error.WithMetadata({{"d", JsonValue()}});
	EXPECT_EQ(error.ToText(), "Error: [E1] Failed\n- a: 1\n- b: text\n- c: True");
	EXPECT_EQ(other.ToText(), "Error: [E1] Failed\n- d: ");
	EXPECT_TRUE(error == other);
	EXPECT_EQ(KeyHash(error), KeyHash(other));
	// Code and message are equal here, so the type alone makes the difference.
	EXPECT_FALSE(error == Derived("E1", "Failed"));
	EXPECT_FALSE(error == Error("E1", "Other"));
}
