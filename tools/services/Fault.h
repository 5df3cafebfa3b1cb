#pragma once

#include "base/Enum.h"

#include <climits>
#include <string>

// With Slow, Cut and Garbage the service has done the work and only its response suffers, which is the case that loses
// or doubles data. With Error and Down the request never reaches it.
ENUM(FaultKind, Slow, Cut, Garbage, Error, Down);

// Something that goes wrong with the next requests.
struct Fault {
	FaultKind kind;
	std::string path = {};   // only for paths that begin so
	std::string method = {}; // only for this method
	int count = INT_MAX;     // of requests, after which it is over
	double delay = 3;        // seconds, for Slow
	int status = 500;        // for Error
};
