#pragma once

#include "platform/analytics/IAnalytics.h"
#include "platform/cloudsave/IPlatformCloudSave.h"
#include "platform/playtest/IPlaytest.h"

// What the game holds in place of a service of the platform that is switched off or missing.

// Drops every event.
class AnalyticsDummy : public Velmora::IAnalytics {
public:
	void SendEvent(const std::string&, const Parameters&, bool) override {}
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
