#pragma once

#include "velmora/engine/tasks/Task.h"

namespace velmora {

// The awaitables of the frame loop. Each takes a cancellation token.

// The next frame's update point.
class NextFrame : public FrameWait {
public:
	explicit NextFrame(CancellationToken token = {}) : FrameWait(std::move(token)) {}
};

// After the late updates, when everything has moved.
class NextLateUpdate : public FrameWait {
public:
	explicit NextLateUpdate(CancellationToken token = {}) : FrameWait(std::move(token)) {
		point = FramePoint::LateUpdate;
	}
};

// When world and interface are drawn, before the picture is presented.
class EndOfFrame : public FrameWait {
public:
	explicit EndOfFrame(CancellationToken token = {}) : FrameWait(std::move(token)) { point = FramePoint::EndOfFrame; }
};

// Sums the frame times since the call, so that two equal delays started together end together. 0 is the next frame.
class Delay : public FrameWait {
public:
	explicit Delay(double seconds, CancellationToken token = {});

private:
	bool IsDue() override;

	double length;
	double passed = 0;
};

// The first update point after the call at which the test holds, even if it holds already.
template<class Test>
class WaitUntil : public FrameWait {
public:
	explicit WaitUntil(Test test, CancellationToken token = {}) : FrameWait(std::move(token)), test(std::move(test)) {}

private:
	bool IsDue() override { return test(); }

	Test test;
};

} // namespace velmora
