#pragma once

#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

class AppDependencies;
class LoadOverlayView;
class PreloaderView;

// Owns the container with the services of one run of the game. They are disposed when this scene ends, after everything
// that uses them.
class AppScope : public Component {
public:
	Ref<PreloaderView> preloaderView;
	Ref<LoadOverlayView> loadOverlayView;

	// Registers all services and starts the game.
	void Build(std::shared_ptr<AppDependencies> appDependencies);
	// Null until Build is called.
	const std::shared_ptr<Scope>& scope() const { return scope_; }

	void List(Members& m) override;
	void OnPause(bool paused) override;
	void OnQuit() override;

private:
	void SendAnalytics(const char* eventId) const;

	std::shared_ptr<AppDependencies> dependencies;
	std::shared_ptr<Scope> scope_;
	std::shared_ptr<bool> quitting = std::make_shared<bool>(false);
};

} // namespace critters
