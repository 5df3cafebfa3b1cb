#include "velmora/engine/scene/Templates.h"
#include "game/app/GameComponents.h"
#include "kit/RecordingLog.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/EngineComponents.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/localization/Localization.h"
#include "velmora/platform/localization/Localizer.h"

#include <gtest/gtest.h>
#include <pugixml.hpp>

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

// The content build sees to it that what English has, every language has.
TEST_F(TemplatesTest, EveryTextKeyHasAText) {
	Localization::SetPreferredLanguageAsync("en").Forget();
	log.lines.clear();
	for (const std::string& file : Files::FilesIn("content", "*.xml", true)) {
		const std::string text = Files::ReadAllText(file);
		pugi::xml_document document;
		document.load_string(text.c_str());
		for (const pugi::xpath_node& found : document.select_nodes("//Label/@key | //LocalizedText/@key")) {
			const std::string_view key = found.attribute().value();
			if (key.empty() || Localizer::FindRawText(key)) continue;
			const auto line = 1 + std::count(text.begin(), text.begin() + found.parent().offset_debug(), '\n');
			ADD_FAILURE() << file << ":" << line << ": there is no text " << key;
		}
	}
}

TEST_F(TemplatesTest, ThoseThatNeedNoServicesComeToLife) {
	for (const char* folder : {"content/gallery", "content/effects"}) {
		for (const std::string& address : TemplatesIn(folder)) EXPECT_NO_THROW(Templates::Get(address)->Instantiate());
	}
	engine.Step(0);
}
