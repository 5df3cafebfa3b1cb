#pragma once

#include <cstdlib>
#include <ctime>

// Sets the time zone of the process while it exists, named as in the variable TZ. Afterwards the time zone is UTC.
struct ScopedTimeZone {
	explicit ScopedTimeZone(const char* zone) { Set(zone); }
	~ScopedTimeZone() { Set("UTC"); }
	static void Set(const char* zone) {
		setenv("TZ", zone, 1);
		tzset();
	}
};
