#include "engine/scene/Templates.h"
#include "engine/Engine.h"
#include "engine/EngineComponents.h"
#include "engine/device/Files.h"
#include "game/app/GameComponents.h"
#include "kit/RecordingLog.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace {

class TemplatesTest : public testing::Test {
protected:
	TemplatesTest() {
		Catalogue::Open({"build/content"});
		RegisterEngineComponents();
		RegisterGameComponents();
	}
	~TemplatesTest() override {
		for (const LogLine& line : log.lines) ADD_FAILURE() << line.message;
	}

	static std::vector<std::string> TemplatesIn(const std::string& folder) {
		std::vector<std::string> addresses;
		for (const std::string& file : Files::FilesIn(folder, "*.xml", true))
			addresses.push_back(std::filesystem::path(file).stem());
		EXPECT_FALSE(addresses.empty()) << folder;
		return addresses;
	}

	RecordingLog log;
	Engine engine;
};

} // namespace

// Reading checks components, fields, references, colours and the addresses of sprites, sounds and templates.
TEST_F(TemplatesTest, EveryTemplateCanBeRead) {
	for (const std::string& address : TemplatesIn("content")) EXPECT_NO_THROW(Templates::Get(address));
}

TEST_F(TemplatesTest, ThoseThatNeedNoServicesComeToLife) {
	for (const char* folder : {"content/gallery", "content/effects"}) {
		for (const std::string& address : TemplatesIn(folder)) EXPECT_NO_THROW(Templates::Get(address)->Instantiate());
	}
	engine.Step(0);
}
