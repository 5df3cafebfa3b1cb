#pragma once

#include "velmora/base/Enum.h"
#include "velmora/engine/net/HttpResponse.h"

#include <climits>
#include <string>
#include <vector>

// With Slow, Cut and Garbage the service handles the request and only the response is affected, which is the case that
// loses or duplicates data. With Error and Down the request never reaches the service.
ENUM(FaultKind, Slow, Cut, Garbage, Error, Down);

// Fault injection: a failure to simulate for the next matching requests.
struct Fault {
	FaultKind kind;
	std::string path = {};   // only for paths with this prefix
	std::string method = {}; // only for this method
	int count = INT_MAX;     // how many requests it applies to
	double delay = 3;        // seconds, for Slow
	int status = 500;        // for Error, as are body and headers
	std::string body = {};
	std::vector<HttpHeader> headers = {};
};
