#pragma once

#include "http/Responder.h"

#include <optional>
#include <string>

// A UDP server on this machine. If `answer` returns no value, it does not respond.
class TestDatagramServer {
public:
	explicit TestDatagramServer(std::function<std::optional<std::string>(const std::string& message)> answer);

	std::uint16_t port() const { return responder.port(); }

private:
	Responder responder;
};
