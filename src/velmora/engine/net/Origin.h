#pragma once

#include <string>

namespace velmora {

// The origin of a URL: scheme, host and port, which decide what may be sent there. All are empty for an invalid URL.
struct Origin {
	std::string scheme;
	std::string host;
	std::string port;

	explicit Origin(const std::string& url);

	// Whether the host is this machine.
	bool isLoopback() const;
	// Whether credentials may be sent there.
	bool isSecure() const { return scheme == "https" || isLoopback(); }
	bool operator==(const Origin&) const = default;
};

} // namespace velmora
