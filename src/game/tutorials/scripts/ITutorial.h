#pragma once

namespace critters {

// A tutorial, as the campaign screen uses it.
class ITutorial : public IDisposable {
public:
	virtual bool IsDone() = 0;
	// Binds the events that trigger it. Called once, unless it is already done.
	virtual void Prepare() = 0;
	// Runs the script, starting with the given step.
	virtual void Execute(std::int8_t step) = 0;
	virtual IBindableEvent<>& onTutorialComplete() = 0;
};

} // namespace critters
