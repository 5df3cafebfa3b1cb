#pragma once

class NetworkRequestHelper {
public:
	// Whether a server would hear a request: the network is there and the player signed in.
	static bool CanRequest();
};
