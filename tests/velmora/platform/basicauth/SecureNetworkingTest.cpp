#include "velmora/platform/basicauth/SecureNetworking.h"

#include <gtest/gtest.h>

TEST(SecureNetworking, JoinsBasePathAndQuery) {
	const std::pair<SecureNetworking::Request, const char*> cases[] = {
		{{"https://host", "//config/"}, "https://host/config"},
		{{"https://host/", "config/"}, "https://host/config/"},
		{{"https://host", "c", "", "", HttpFields{{"a[1]", "x y"}, {"a[1]", ""}, {"b", "&"}}},
			"https://host/c?a%5B1%5D=x%20y&b=%26"},
		{{"https://host", "c", "", "", HttpFields{{"a", ""}}}, "https://host/c?"},
	};
	for (const auto& [request, url] : cases) EXPECT_EQ(SecureNetworking::CreateRequest(request, "GET").url(), url);
}

TEST(SecureNetworking, AuthorizesOnlyWithLoginAndPassword) {
	const auto headersOf = [](const char* password) {
		return SecureNetworking::CreateRequest({"https://host", "c", "user", password}, "GET").headers();
	};
	EXPECT_EQ(headersOf("pass").at(1).value, "Basic dXNlcjpwYXNz");
	EXPECT_EQ(headersOf("").size(), 1u);
}
