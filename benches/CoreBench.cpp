/*
 * Times single engine costs: raising an event, running a coroutine, resolving from a container,
 * making and destroying a template's objects, and stepping an engine with little to do. Each
 * benchmark builds its world before the loop, so only the repeated step is measured. Listener
 * serves as event target, coroutine owner and container entry, while Part and Mover give the
 * template and the idle frame their components.
 */
#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/scene/ComponentTypes.h"
#include "velmora/engine/scene/Template.h"
#include "velmora/engine/tasks/Waits.h"

#include <benchmark/benchmark.h>

namespace {

class Listener : public Owned {
public:
	void OnChanged(int value) { sum += value; }
	Task<int> Answer() { co_return sum; }
	// The delay is so long that the frames of a benchmark do not reach its end, so the coroutine
	// stays suspended.
	Task<> Sleep() { co_await Delay(1e9); }
	int sum = 0;
};

void RaiseToFour(benchmark::State& state) {
	BindableEvent<int> event{true};
	// Bind gets a raw pointer, so these shared pointers keep the four listeners alive while the
	// event is raised.
	std::vector<std::shared_ptr<Listener>> owners;
	std::vector<Token> tokens;
	for (int i = 0; i < 4; ++i) {
		owners.push_back(Make<Listener>());
		tokens.push_back(event.Bind(owners.back().get(), &Listener::OnChanged));
	}
	for (auto _ : state) event.Set(1);
}
BENCHMARK(RaiseToFour)->Name("event/raise4");

void InlineTask(benchmark::State& state) {
	auto owner = Make<Listener>();
	for (auto _ : state) benchmark::DoNotOptimize(owner->Answer().result());
}
BENCHMARK(InlineTask)->Name("task/inline");

void Resolve(benchmark::State& state) {
	auto scope = Make<Scope>();
	scope->Singleton<Listener>();
	for (auto _ : state) benchmark::DoNotOptimize(&scope->Reference<Listener>());
}
BENCHMARK(Resolve)->Name("container/resolve");

struct Part : Component {
	std::string label;
	float speed = 1;
	Ref<Object> target;
	void List(Members& m) override { m("label", label)("speed", speed).Optional("target", target); }
};
struct Mover : Component {
	float speed = 1;
	int steps = 0;
	void List(Members& m) override { m("speed", speed); }
	void OnUpdate() override { ++steps; }
};

void Instantiate(benchmark::State& state) {
	ComponentTypes::Add<Part>("Part");
	ComponentTypes::Add<Mover>("Mover");
	std::string text = "<Object name=\"Screen\">";
	// Counting from 1 gives 49 rows, which together with the Screen object around them make 50
	// objects.
	for (int i = 1; i < 50; ++i) {
		text += "<Object name=\"Row\"><Part label=\"row\" target=\"Screen\"/><Mover speed=\"2\"/></Object>";
	}
	text += "<Part/><Mover/></Object>";
	Engine engine;
	const auto content = Template::Read(text, "Screen.xml", nullptr);
	for (auto _ : state) {
		content->Instantiate().Destroy();
		// Cleaning up inside the loop is part of the measured cost, and keeps the objects of one
		// iteration from piling up in the next.
		engine.world.FreeDestroyed();
		Owned::FreeReleased();
	}
}
BENCHMARK(Instantiate)->Name("template/instantiate50")->Unit(benchmark::kMicrosecond);

void IdleFrame(benchmark::State& state) {
	Engine engine;
	for (int i = 0; i < 2000; ++i) Object::Make("Mover").Add<Mover>();
	auto sleeper = Make<Listener>();
	for (int i = 0; i < 500; ++i) sleeper->Sleep().Forget();
	for (auto _ : state) engine.Step(0.016);
}
BENCHMARK(IdleFrame)->Name("frame/idle")->Unit(benchmark::kMicrosecond);

}  // namespace
