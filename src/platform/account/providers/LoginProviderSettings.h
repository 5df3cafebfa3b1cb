#pragma once

#include "platform/core/PlatformSettings.h"

namespace Velmora {

// Credentials of the sign-in services that exist for development.
struct LoginProviderSettings {
	std::string deviceIdToken = "device"; // the device's id proves itself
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

} // namespace Velmora
