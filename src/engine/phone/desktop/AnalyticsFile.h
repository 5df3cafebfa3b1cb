#pragma once

#include "base/collections/OrderedMap.h"
#include "base/events/Disposables.h"
#include "base/time/SystemClock.h"
#include "engine/phone/AnalyticsSender.h"

#include <optional>

// Writes each event as one line of JSON to a file in the device's folder and uploads nothing. A session lasts from the
// start, or from the return to the foreground, until the app leaves the foreground or quits.
class AnalyticsFile : public Owned, public IAnalyticsSender {
public:
	~AnalyticsFile() override;

	void Start(const AnalyticsIdentity& identity) override;
	void Send(const std::string& eventId, const std::vector<AnalyticsParameter>& parameters, bool oneTime) override;
	void SetHeader(const std::string& key, const std::string& value) override;
	void UploadNow() override {}
	IEventBinder<double>& sessionClosed() override { return sessionClosed_; }

	static std::string path();

private:
	void OpenSession();
	void CloseSession();

	OrderedMap<std::string, std::string> headers;
	Disposables disposables;
	std::optional<Stopwatch> session;
	BindableEvent<double> sessionClosed_{true};
};
