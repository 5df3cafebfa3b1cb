#include "velmora/platform/sampler/monitors/SegmentedFrameTimer.h"

#include "velmora/engine/Loop.h"

namespace velmora::Sampler {

SegmentedFrameTimer::SegmentedFrameTimer() {
	using Timer = SegmentedFrameTimer;
	constexpr const char* rendering = "FinishRendering";
	const auto insert = [this](Phase phase, Placement placement, const char* name, void (Timer::*stamp)()) {
		systems.Add(Loop::Current().Insert(phase, placement, name, std::bind_front(stamp, this)));
	};
	insert(Phase::TimeUpdate, Placement::First(), "NimbelStartOfFrameTimer", &Timer::OnBeginTimeUpdate);
	insert(Phase::TimeUpdate, Placement::Last(), "NimbelInitializationTimer", &Timer::OnEndTimeUpdate);
	insert(Phase::EarlyUpdate, Placement::First(), "NimbelEarlyUpdateTimer", &Timer::OnEndInitialization);
	insert(Phase::EndOfFrame, Placement::Before(rendering), "NimbelRenderBeginTimer", &Timer::OnBeginFrameRendering);
	insert(Phase::EndOfFrame, Placement::After(rendering), "NimbelRenderEndTimer", &Timer::OnEndFrameRendering);
	insert(Phase::EndOfFrame, Placement::Last(), "NimbelEndOfFrameTimer", &Timer::OnEndPostLateUpdate);
}

void SegmentedFrameTimer::OnBeginTimeUpdate() {
	last_.totalCPU = CurrentTime();
	last_.other = last_.totalCPU - endRenderTime + initializationTime;
}

void SegmentedFrameTimer::OnEndTimeUpdate() {
	last_.frameRoundtrip = CurrentTime();
	ResetTimer();
}

void SegmentedFrameTimer::OnEndPostLateUpdate() {
	last_.update = beginRenderTime - initializationTime;
	last_.render = endRenderTime - beginRenderTime;
}

} // namespace velmora::Sampler
