#pragma once

#include "velmora/engine/scene/Component.h"

namespace velmora {

// Forwards the app's start, pause and resume to an analytics back end that cannot observe them itself. At most one
// exists, and it survives scene changes.
class AnalyticsEngineListener : public Component {
public:
	class IObserver {
	public:
		virtual ~IObserver() = default;
		virtual void OnStart() = 0;
		virtual void OnPause(bool isPaused) = 0;
	};

	static void CreateWithObserver(std::shared_ptr<IObserver> observer);

	void OnStarted() override { observer->OnStart(); }
	void OnPause(bool isPaused) override { observer->OnPause(isPaused); }

private:
	std::shared_ptr<IObserver> observer;
};

} // namespace velmora
