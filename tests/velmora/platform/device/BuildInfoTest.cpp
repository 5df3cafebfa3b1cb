#include "velmora/platform/device/BuildInfo.h"
#include "kit/RecordingLog.h"
#include "kit/TestFolder.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/device/Files.h"

#include <gtest/gtest.h>

TEST(BuildInfoTest, ReadsWhatThePackagingWrote) {
	const BuildInfoData data = BuildInfoData::Load(
		"[BuildInfo]\r\nAppVersion:1.2\nBuildNumber: 7\n BuildDate: never\nProductName: A: B \n\nNoColon\n"
		"IsRetail: TRUE\nBuildNumber: 8");
	EXPECT_EQ(data.ToText(),
		"[BuildInfo]\nAppVersion: 1.2\nBuildNumber: 8\nBuildDate: \nIsRetail: True\nIsEngineDevelopment: False\n"
		"CompanyName: \nProductName: A: B\niPhoneBundleIdentifier: \n");
	for (const char* text : {"", " [BuildInfo]", "[BuildInfo]\nIsRetail: maybe"})
		EXPECT_THROW(BuildInfoData::Load(text), FormatException) << text;
}

TEST(BuildInfoTest, TellsTheVersionThatRuns) {
	const BuildInfoData data = BuildInfoData::Load(Files::ReadAllText("build/content/BuildInfo.txt"));
	EXPECT_EQ(data.appVersion, Device::Current().appVersion);
	EXPECT_EQ(data.buildNumber, Device::Current().buildNumber);
	EXPECT_EQ(data.iPhoneBundleIdentifier, "com.velmora.critters");
}

TEST(BuildInfoTest, KnowsWhichBuildRanBefore) {
	const TestFolder folder;
	const RecordingLog log;
	Folders::Current().shipped = folder.path();
	{
		const Engine engine;
		EXPECT_FALSE(BuildInfo::Data() || BuildInfo::HasBuildNumberChanged());
	}
	Files::WriteAllText(Files::Join(folder.path(), "BuildInfo.txt"), "[BuildInfo]\nBuildNumber: 7");
	for (const bool isFirst : {true, false}) {
		const Engine engine;
		EXPECT_EQ(BuildInfo::BuildNumber(), "7");
		EXPECT_EQ(BuildInfo::HasBuildNumberChanged(), isFirst);
	}
}
