#pragma once

#include "base/collections/OrderedMap.h"

#include <string>

namespace Velmora {

// Why one request failed.
struct KorvaneError {
	std::string code;
	std::string msg;
	OrderedMap<std::string, std::string> metadata = {};
};

// The detail of a network event.
struct NetworkError {
	std::string error;
	std::string description;
};

} // namespace Velmora
