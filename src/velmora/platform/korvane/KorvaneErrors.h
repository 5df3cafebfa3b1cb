#pragma once

#include "velmora/base/collections/OrderedMap.h"

#include <string>

namespace velmora {

// Why a request failed.
struct KorvaneError {
	std::string code;
	std::string msg;
	OrderedMap<std::string, std::string> metadata = {};
};

// Details of a network event.
struct NetworkError {
	std::string error;
	std::string description;
};

} // namespace velmora
