#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/base/time/SystemClock.h"
#include "velmora/engine/phone/AnalyticsSender.h"

#include <optional>

namespace velmora {

// Writes each event as one line of JSON to a file in the device's folder and uploads nothing. A worker serializes and
// writes, so the caller only pays for queueing. A full file is rotated: it replaces the one with the suffix ".1".
// A session lasts from the start, or from the return to the foreground, until the app leaves the foreground or quits.
class AnalyticsFile : public Owned, public IAnalyticsSender {
public:
	static constexpr std::int64_t MaxLength = 2'000'000; // bytes

	AnalyticsFile();
	~AnalyticsFile() override;

	void Start(const AnalyticsIdentity& identity) override;
	void Send(const std::string& eventId, std::vector<AnalyticsParameter> parameters, bool oneTime) override;
	void SetHeader(const std::string& key, const std::string& value) override;
	// Returns when everything is written.
	void UploadNow() override;
	IEventBinder<double>& sessionClosed() override { return sessionClosed_; }

	static std::string path();

private:
	using Headers = OrderedMap<std::string, std::string>;
	struct Event;
	class Queue;

	void OpenSession();
	void CloseSession();

	const std::shared_ptr<Queue> queue;
	std::shared_ptr<const Headers> headers = std::make_shared<Headers>(); // copied on write: queued events share them
	Disposables disposables;
	std::optional<Stopwatch> session;
	BindableEvent<double> sessionClosed_{true};
};

} // namespace velmora
