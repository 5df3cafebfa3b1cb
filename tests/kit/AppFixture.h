#pragma once

#include "engine/device/AppLifecycle.h"
#include "engine/device/ExitStatus.h"
#include "engine/phone/InstallIdentity.h"
#include "engine/sound/Mixer.h"
#include "kit/Replaced.h"
#include "kit/TestDevice.h"
#include "kit/TestFolder.h"

#include <SDL2/SDL_hints.h>
#include <gtest/gtest.h>

// For tests that run an App: it makes no sound, and neither its settings nor its end reach the next test.
class AppFixture : public testing::Test {
protected:
	AppFixture() { SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy"); }

	TestFolder folder;
	TestDevice device;
	Replaced<IInstallIdentity> identity{IInstallIdentity::MakeDefault()};
	Replaced<AppLifecycle> notices{AppLifecycle::MakeDefault()};
	Replaced<Mixer> mixer{Mixer::MakeDefault()};
	Replaced<ExitStatus> exitStatus{ExitStatus::MakeDefault()};
};
