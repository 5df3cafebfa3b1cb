#pragma once

#include <string>

// Scheme, host and port of a URL: the parts that decide what may be sent there. All are empty when the text is no URL.
struct Origin {
	std::string scheme;
	std::string host;
	std::string port;

	explicit Origin(const std::string& url);

	// Whether the host is this machine.
	bool isLoopback() const;
	// Whether nobody else can read what travels there.
	bool isSecure() const { return scheme == "https" || isLoopback(); }
	bool operator==(const Origin&) const = default;
};
