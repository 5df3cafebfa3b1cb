/*
 * Reads time through one replaceable clock. An atomic pointer picks the machine's clock or an
 * installed one, and an atomic tick count, while set, overrides the wall time but leaves the
 * running time alone.
 */
#include "velmora/base/time/SystemClock.h"

#include <atomic>
#include <chrono>
#include <ctime>

namespace velmora {

namespace {

const auto programStart = std::chrono::steady_clock::now();

constinit const SystemClock machine{};
constinit std::atomic<const SystemClock*> current = &machine;

constexpr std::int64_t Present = -1;
constinit std::atomic<std::int64_t> backdatedTicks = Present;

} // namespace

DateTime SystemClock::utcNow() const {
	timespec now{};
	clock_gettime(CLOCK_REALTIME, &now);
	// A tick is 100 ns: 1,234,567 ns give 12,345 ticks, and the rest is dropped.
	return DateTime::FromUnixSeconds(now.tv_sec) + TimeSpan(now.tv_nsec / 100);
}

double SystemClock::runningTime() const {
	return std::chrono::duration<double>(std::chrono::steady_clock::now() - programStart).count();
}

const SystemClock& SystemClock::Current() { return *current; }

// Only the pointer is kept, so the caller's clock must outlive its use here.
void SystemClock::Use(const SystemClock* clock) { current = clock ? clock : &machine; }

Backdating::Backdating(DateTime moment) { backdatedTicks = moment.ticks(); }

Backdating::~Backdating() { backdatedTicks = Present; }

DateTime Backdating::UtcNow() {
	// Read once, since the value may change between the test and its use.
	const std::int64_t ticks = backdatedTicks;
	return ticks == Present ? SystemClock::Current().utcNow() : DateTime::FromTicks(ticks, DateTimeKind::Utc);
}

} // namespace velmora
