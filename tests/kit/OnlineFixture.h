#pragma once

#include "engine/Engine.h"
#include "engine/tasks/Task.h"
#include "kit/RecordingLog.h"
#include "kit/Replaced.h"
#include "kit/RunUntil.h"
#include "kit/TestFolder.h"
#include "platform/builder/VelmoraPlatformBuilder.h"
#include "platform/core/IVelmoraPlatform.h"
#include "platform/core/PlatformSettings.h"
#include "services/LocalServices.h"

#include <gtest/gtest.h>

// The real platform on a device of its own, against the local stand-in for the online services.
class OnlineFixture : public testing::Test {
protected:
	// Long frames, so that the backoff between retries passes quickly.
	static constexpr double FrameLength = 1;

	~OnlineFixture() override;

	static Velmora::VelmoraPlatformBuilder Builder();
	// Disposes the platform before, as a restart of the game does. The authentication is still under way afterwards.
	std::shared_ptr<Velmora::IVelmoraPlatform> Build(Velmora::VelmoraPlatformBuilder builder = Builder());
	// The same, and waits until the player is authenticated.
	std::shared_ptr<Velmora::IVelmoraPlatform> SignIn(Velmora::VelmoraPlatformBuilder builder = Builder());
	std::string accountId() const;

	// Plays frames until the condition holds; throws when it never does.
	void WaitFor(const std::function<bool()>& condition);
	template<class T>
	T Await(Task<T> task) {
		WaitFor([&task] { return task.isEnded(); });
		return task.result();
	}

	TestFolder folder;
	RecordingLog log;
	LocalServices services;
	Replaced<Velmora::PlatformSettings> settings{std::make_shared<Velmora::PlatformSettings>(services.Settings())};
	Engine engine;
	std::shared_ptr<Velmora::IVelmoraPlatform> platform;
};
