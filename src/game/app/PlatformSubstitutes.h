#pragma once

#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/cloudsave/IPlatformCloudSave.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/playtest/IPlaytest.h"

namespace critters {

// Null objects for platform services that are disabled or missing.

// Ignores all events and listeners.
class AnalyticsDummy : public IAnalytics {
public:
	AnalyticsDummy() { SetLogLevel(PlatformLogLevel::Suppress); }

	void SendEvent(const std::string&, const Parameters&, bool) override {}
	void SendEvent(const google::protobuf::Message&, bool) override {}
	void SetIdentifier(const std::string&, const std::string&) override {}
	void AddLogger(std::shared_ptr<IAnalyticsLogger>) override {}
	void RemoveLogger(const std::shared_ptr<IAnalyticsLogger>&) override {}
	void TriggerAllEventsUpload() override {}
	void AddTrackingConsentListener(std::function<void(bool)>) override {}
	// Code that asks first learns that no analytics are running.
	bool isInitialized() const override { return false; }
};

// Answers every request immediately with an error.
class CloudSaveDummy : public IPlatformCloudSave {
public:
	void FetchDocument(
		const std::string&, std::function<void(const CloudSaveDocument&)>, ErrorCallback error) override {
		// The error callback runs before this method returns, so the caller must be ready for it
		// during the call. The success callback is dropped unused.
		error(Disabled());
	}
	void PublishDocument(const std::string&, JsonValue, std::function<void(const CloudPublishDocumentResponse&)>,
		ErrorCallback error, const std::string&) override {
		error(Disabled());
	}

private:
	static CloudSaveError Disabled() { return {-1, "Cloud save disabled"}; }
};

// Never raises an event.
class PlaytestDummy : public IPlaytest {
public:
	void Dispose() override {}
	// All three accessors can share one event because nothing here raises it.
	IEventBinder<>& onStart() override { return never; }
	IEventBinder<>& onStop() override { return never; }
	IEventBinder<>& onAbort() override { return never; }

private:
	BindableEvent<> never;
};

} // namespace critters
