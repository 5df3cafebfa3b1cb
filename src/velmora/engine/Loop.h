#pragma once

#include "velmora/base/events/BindToken.h"

#include <string>
#include <string_view>
#include <vector>

namespace velmora {

// The steps of a frame into which systems can be inserted, in their order.
enum class Phase {
	TimeUpdate,      // time has advanced; window and device events come in
	Initialization,
	EarlyUpdate,
	Update,     // coroutines resume, then components update
	Motion,     // tweens, clips, particles
	LateUpdate, // what follows something that moved, then the tasks that wait for it
	Layout,
	EndOfFrame, // rendering, then the tasks that wait for it
	Cleanup,    // destroyed objects are freed
};

// Where a system is inserted within its phase.
struct Placement {
	enum class Kind { First, Last, Before, After };
	Kind kind = Kind::Last;
	std::string_view system;

	static Placement First() { return {Kind::First, {}}; }
	static Placement Last() { return {Kind::Last, {}}; }
	static Placement Before(std::string_view system) { return {Kind::Before, system}; }
	static Placement After(std::string_view system) { return {Kind::After, system}; }
};

// The frame loop: an ordered list of phases, each with the systems inserted into it. Its driver supplies the elapsed
// time. An exception in a system is logged, and the frame continues. Inserting or removing a system takes effect in the
// next frame.
class Loop {
public:
	Loop();
	~Loop();
	Loop(const Loop&) = delete;
	Loop& operator=(const Loop&) = delete;
	static Loop& Current();

	void Step(double seconds);

	// Disposing the token removes the system.
	Token Insert(Phase phase, Placement placement, std::string name, std::function<void()> run);
	std::size_t systemCount() const;

private:
	struct System {
		std::string name;
		std::function<void()> run;
		std::string after; // the system that it was placed after
	};
	using Systems = std::vector<std::shared_ptr<System>>;

	static constexpr int phaseCount = static_cast<int>(Phase::Cleanup) + 1;
	Systems phases[phaseCount];
	std::vector<std::shared_ptr<System>> frame; // snapshot of the systems for the current frame
	std::shared_ptr<Loop*> self;
	bool changed = true;
};

} // namespace velmora
