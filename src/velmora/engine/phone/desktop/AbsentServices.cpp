// Null objects for the services that a desktop lacks. Each reports that at once.

#include "velmora/engine/phone/PerformanceMonitor.h"
#include "velmora/engine/phone/StoreReview.h"
#include "velmora/engine/phone/TelemetrySource.h"
#include "velmora/engine/phone/desktop/DesktopLinks.h"
#include "velmora/engine/tasks/MainThread.h"

namespace velmora {

namespace {

class NoPerformanceMonitor : public IPerformanceMonitor {
	bool Start() override { return false; }
	void Stop() override {}
	bool isRunning() const override { return false; }
	std::vector<float> Read() override { return {}; }
};

class NoStoreReview : public IStoreReview {
	void Request(std::function<void(const std::string& error)> receiver) override {
		MainThread::Post([receiver] { receiver("Unavailable"); });
	}
	void Launch(std::function<void(const std::string& error)> receiver) override { Request(receiver); }
};

class NoTelemetrySource : public ITelemetrySource {
	void SetObserver(std::weak_ptr<ITelemetryObserver>) override {}
};

} // namespace

std::shared_ptr<IPerformanceMonitor> IPerformanceMonitor::MakeDefault() {
	return std::make_shared<NoPerformanceMonitor>();
}

std::shared_ptr<IStoreReview> IStoreReview::MakeDefault() { return std::make_shared<NoStoreReview>(); }

std::shared_ptr<ITelemetrySource> ITelemetrySource::MakeDefault() { return std::make_shared<NoTelemetrySource>(); }

std::shared_ptr<ILinks> ILinks::MakeDefault() { return std::make_shared<DesktopLinks>(); }

} // namespace velmora
