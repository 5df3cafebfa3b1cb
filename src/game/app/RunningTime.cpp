/*
 * Measures seconds on a steady clock from this file's static initialization, unless a replacement
 * source is set.
 */
#include "game/app/RunningTime.h"

#include <chrono>

namespace {

const auto start = std::chrono::steady_clock::now();

// The local static is built on first use, whatever the initialization order.
std::function<double()>& Source() {
	static std::function<double()> source;
	return source;
}

} // namespace

double RunningTime::Seconds() {
	return Source() ? Source()() : std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

void RunningTime::SetSource(std::function<double()> source) { Source() = std::move(source); }
