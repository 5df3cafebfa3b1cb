#pragma once

#include "kit/Replaced.h"
#include "kit/TestDevice.h"
#include "kit/TestFolder.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/device/ExitStatus.h"
#include "velmora/engine/phone/InstallIdentity.h"
#include "velmora/engine/sound/Mixer.h"

#include <SDL2/SDL_hints.h>
#include <gtest/gtest.h>

// Base for tests that create an App. It replaces the process-wide services, so that the tests do not affect each other,
// and there is no sound.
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
