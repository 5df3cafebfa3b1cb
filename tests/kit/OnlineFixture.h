#pragma once

#include "kit/RecordingLog.h"
#include "kit/Replaced.h"
#include "kit/RunUntil.h"
#include "kit/TestFolder.h"
#include "services/LocalServices.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/core/IVelmoraPlatform.h"
#include "velmora/platform/core/PlatformSettings.h"

#include <gtest/gtest.h>

// Runs the real platform SDK on a simulated device, against the local stand-in for the online services.
class OnlineFixture : public testing::Test {
protected:
	// Long frames, so that retries with backoff do not take long.
	static constexpr double FrameLength = 1;

	~OnlineFixture() override;

	static VelmoraPlatformBuilder Builder();
	// Disposes the previous platform first, as a restart of the game does. Returns before the authentication has
	// completed.
	std::shared_ptr<IVelmoraPlatform> Build(VelmoraPlatformBuilder builder = Builder());
	// The same, but waits until the player is authenticated.
	std::shared_ptr<IVelmoraPlatform> SignIn(VelmoraPlatformBuilder builder = Builder());
	std::string accountId() const;

	// Runs frames until the condition is true. Throws after a timeout.
	void WaitFor(const std::function<bool()>& condition);
	template<class T>
	T Await(Task<T> task) {
		WaitFor([&task] { return task.isEnded(); });
		return task.result();
	}

	TestFolder folder;
	RecordingLog log;
	LocalServices services;
	Replaced<PlatformSettings> settings{std::make_shared<PlatformSettings>(services.Settings())};
	Engine engine;
	std::shared_ptr<IVelmoraPlatform> platform;
};
