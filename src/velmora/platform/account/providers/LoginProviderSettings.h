#pragma once

#include "velmora/platform/core/PlatformSettings.h"

namespace velmora {

// Credentials of the sign-in providers used in development.
struct LoginProviderSettings {
	std::string deviceIdToken = "device"; // the same for all devices, which differ only by id
	std::string dummyToken = "AUTH_TOKEN";
	std::string testUserId;
	std::string testUserToken;

	void List(Members& m) {
		m("DeviceIdToken", deviceIdToken)("DummyToken", dummyToken)("TestUserId", testUserId);
		m("TestUserToken", testUserToken);
	}
	static LoginProviderSettings Current() {
		return PlatformSettings::Current().Section<LoginProviderSettings>("LoginProviders");
	}
};

} // namespace velmora
