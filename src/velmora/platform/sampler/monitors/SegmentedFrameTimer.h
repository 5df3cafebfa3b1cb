#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/base/time/SystemClock.h"

#include <cmath>
#include <optional>

namespace velmora::Sampler {

// Measures how the time of a frame is distributed, with timestamps at six points of the frame loop. The stopwatch
// restarts after the time update, the phase in which the frame waits for the display.
class SegmentedFrameTimer : public IDisposable {
public:
	// In seconds. NaN until first measured.
	struct Intervals {
		double update = NAN;
		double render = NAN;
		double other = NAN;
		double totalCPU = NAN; // the sum of update, render and other
		double frameRoundtrip = NAN; // including idle time
	};

	SegmentedFrameTimer();
	SegmentedFrameTimer(const SegmentedFrameTimer&) = delete;
	~SegmentedFrameTimer() override { Dispose(); }
	void Dispose() override { systems.Dispose(); }

	const Intervals& last() const { return last_; }
	void ResetTimer() { stopwatch.emplace(); }

private:
	void OnBeginTimeUpdate();
	void OnEndTimeUpdate();
	void OnEndInitialization() { initializationTime = CurrentTime(); }
	void OnBeginFrameRendering() { beginRenderTime = CurrentTime(); }
	void OnEndFrameRendering() { endRenderTime = CurrentTime(); }
	void OnEndPostLateUpdate();
	// NaN before the first restart, so that no frame of length 0 is recorded.
	double CurrentTime() const { return stopwatch ? stopwatch->seconds() : NAN; }

	std::optional<Stopwatch> stopwatch;
	double initializationTime = 0;
	double beginRenderTime = 0;
	double endRenderTime = 0;
	Intervals last_;
	Disposables systems;
};

} // namespace velmora::Sampler
