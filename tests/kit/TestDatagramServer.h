#pragma once

#include "http/Responder.h"

#include <optional>
#include <string>

// Answers datagrams on this machine; without an answer it keeps silent.
class TestDatagramServer {
public:
	explicit TestDatagramServer(std::function<std::optional<std::string>(const std::string& message)> answer);

	std::uint16_t port() const { return responder.port(); }

private:
	Responder responder;
};
