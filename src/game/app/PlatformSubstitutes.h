#pragma once

#include "platform/analytics/IAnalytics.h"
#include "platform/cloudsave/IPlatformCloudSave.h"
#include "platform/core/logging/IPlatformLogger.h"
#include "platform/playtest/IPlaytest.h"

// What the game holds in place of a service of the platform that is switched off or missing.

// Drops every event, and whoever wants to hear of them.
class AnalyticsDummy : public Velmora::IAnalytics {
public:
	AnalyticsDummy() { SetLogLevel(Velmora::PlatformLogLevel::Suppress); }

	void SendEvent(const std::string&, const Parameters&, bool) override {}
	void SendEvent(const google::protobuf::Message&, bool) override {}
	void SetIdentifier(const std::string&, const std::string&) override {}
	void AddLogger(std::shared_ptr<Velmora::IAnalyticsLogger>) override {}
	void RemoveLogger(const std::shared_ptr<Velmora::IAnalyticsLogger>&) override {}
	void TriggerAllEventsUpload() override {}
	void AddTrackingConsentListener(std::function<void(bool)>) override {}
	bool isInitialized() const override { return false; }
};

// Refuses every request within the call.
class CloudSaveDummy : public Velmora::IPlatformCloudSave {
public:
	void FetchDocument(
		const std::string&, std::function<void(const Velmora::CloudSaveDocument&)>, ErrorCallback error) override {
		error(Disabled());
	}
	void PublishDocument(const std::string&, JsonValue,
		std::function<void(const Velmora::CloudPublishDocumentResponse&)>, ErrorCallback error) override {
		error(Disabled());
	}

private:
	static Velmora::CloudSaveError Disabled() { return {-1, "Cloud save disabled"}; }
};

// Never records anything.
class PlaytestDummy : public Velmora::IPlaytest {
public:
	IEventBinder<>& onStart() override { return never; }
	IEventBinder<>& onStop() override { return never; }
	IEventBinder<>& onAbort() override { return never; }

private:
	BindableEvent<> never;
};
