#pragma once

#include "base/events/BindToken.h"

#include <string>
#include <string_view>
#include <vector>

// The steps of a frame into which systems can be inserted, in their order.
enum class Phase {
	TimeUpdate,      // time has advanced; window and device events come in
	Initialization,
	EarlyUpdate,
	Update,          // tasks go on, then the components' updates
	Motion,          // tweens, clips, particles
	LateUpdate,      // what follows something that moved, then the tasks that wait for it
	Layout,
	EndOfFrame,      // drawing, then the tasks that wait for it
	Cleanup,         // memory of what was destroyed
};

// Where a system stands in its phase.
struct Placement {
	enum class Kind { First, Last, Before, After };
	Kind kind = Kind::Last;
	std::string_view system;

	static Placement First() { return {Kind::First, {}}; }
	static Placement Last() { return {Kind::Last, {}}; }
	static Placement Before(std::string_view system) { return {Kind::Before, system}; }
	static Placement After(std::string_view system) { return {Kind::After, system}; }
};

// Runs the game frame by frame. It knows only phases and the systems in them; whoever drives it says how much time has
// passed. A system that throws loses its turn, no more. Changes to the systems count from the next frame.
class Loop {
public:
	Loop();
	~Loop();
	Loop(const Loop&) = delete;
	Loop& operator=(const Loop&) = delete;
	static Loop& Current();

	void Step(double seconds);

	// Disposing the token takes the system out again.
	Token Insert(Phase phase, Placement placement, std::string name, std::function<void()> run);
	std::size_t systemCount() const;

private:
	struct System {
		std::string name;
		std::function<void()> run;
		std::string after;  // the system that it was placed after
	};
	using Systems = std::vector<std::shared_ptr<System>>;

	static constexpr int phaseCount = static_cast<int>(Phase::Cleanup) + 1;
	Systems phases[phaseCount];
	std::vector<std::shared_ptr<System>> frame;  // what runs in the present frame
	std::shared_ptr<Loop*> self;
	bool changed = true;
};
