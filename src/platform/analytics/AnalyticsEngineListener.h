#pragma once

#include "engine/scene/Component.h"

namespace Velmora {

// Tells an analytics back end that has no notices of its own when the app starts, pauses and resumes. There is one at
// most, and it outlives scene changes.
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

} // namespace Velmora
