#pragma once

// A piece of scripted guidance, as the campaign screen sees it.
class ITutorial : public IDisposable {
public:
	virtual bool IsDone() = 0;
	// Binds the triggers. Called once, and only when it is not done.
	virtual void Prepare() = 0;
	// Runs the script from that step on.
	virtual void Execute(std::int8_t step) = 0;
	virtual IBindableEvent<>& onTutorialComplete() = 0;
};
