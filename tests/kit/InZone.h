#pragma once

#include <cstdlib>
#include <ctime>

// Puts the process into a time zone, named as in the variable TZ, while this object lives; afterwards into UTC.
struct InZone {
	explicit InZone(const char* zone) { Set(zone); }
	~InZone() { Set("UTC"); }
	static void Set(const char* zone) {
		setenv("TZ", zone, 1);
		tzset();
	}
};
