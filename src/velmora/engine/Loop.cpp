#include "velmora/engine/Loop.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/tasks/MainThread.h"

#include <algorithm>

namespace velmora {

namespace {

Loop* current = nullptr;

}  // namespace

Loop::Loop() : self(std::make_shared<Loop*>(this)) {
	if (current) throw InvalidOperationException("A loop is running already");
	current = this;
	Clock() = {};
	MainThread::Claim();
}

Loop::~Loop() {
	*self = nullptr;
	current = nullptr;
}

Loop& Loop::Current() {
	if (!current) throw InvalidOperationException("No frame loop exists: create an Engine first");
	return *current;
}

void Loop::Step(double seconds) {
	auto& clock = Clock();
	++clock.frame;
	clock.unscaledFrameTime = seconds;
	clock.frameTime = seconds * clock.timeScale;
	clock.gameTime += clock.frameTime;

	if (std::exchange(changed, false)) {
		frame.clear();
		for (const auto& phase : phases) frame.insert(frame.end(), phase.begin(), phase.end());
	}
	for (const auto& system : frame) {
		try {
			system->run();
		} catch (...) {
			Log::Escaped(std::current_exception(), system->name);
		}
	}
}

Token Loop::Insert(Phase phase, Placement placement, std::string name, std::function<void()> run) {
	auto& systems = phases[static_cast<int>(phase)];
	auto position = placement.kind == Placement::Kind::First ? systems.begin() : systems.end();
	if (!placement.system.empty()) {
		position = std::find_if(
			systems.begin(), systems.end(), [&](auto& each) { return each->name == placement.system; });
		const bool after = placement.kind == Placement::Kind::After;
		if (position == systems.end()) {
			Log::Warning(Format(
				"InsertPlayerLoopSystems: system {0} not found. System {1} will be placed at the {2} of the list",
				placement.system, name, after ? "end" : "beginning"));
			if (!after) position = systems.begin();
		} else if (after) {
			++position;
			// Systems placed after the same one keep their order.
			while (position != systems.end() && (*position)->after == placement.system) ++position;
		}
	}
	auto system = std::make_shared<System>(System{std::move(name), std::move(run), {}});
	if (placement.kind == Placement::Kind::After) system->after = placement.system;
	systems.insert(position, system);
	changed = true;
	return MakeToken([loop = self, phase, system] {
		if (!*loop) return;
		std::erase((*loop)->phases[static_cast<int>(phase)], system);
		(*loop)->changed = true;
	});
}

std::size_t Loop::systemCount() const {
	std::size_t count = 0;
	for (const auto& phase : phases) count += phase.size();
	return count;
}

} // namespace velmora
