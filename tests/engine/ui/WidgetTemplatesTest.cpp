#include "engine/Engine.h"
#include "engine/EngineComponents.h"
#include "engine/assets/Assets.h"
#include "engine/device/Files.h"
#include "engine/scene/Templates.h"
#include "kit/RecordingLog.h"

#include <gtest/gtest.h>

// Every shared widget, effect and page of the gallery can be brought to life, and its pictures are there.
TEST(WidgetTemplatesTest, AllCanBeMade) {
	RegisterEngineComponents();
	Catalogue::Open({"build/content"});
	RecordingLog log;
	Engine engine;
	int count = 0;
	for (const char* folder : {"content/widgets", "content/gallery", "content/fighters", "content/effects"}) {
		for (const auto& file : Files::FilesIn(folder, "*.xml", false)) {
			const std::string name = file.substr(file.rfind('/') + 1);
			EXPECT_NO_THROW(Templates::Get(name.substr(0, name.size() - 4))->Instantiate()) << file;
			++count;
		}
	}
	engine.Step(0);
	EXPECT_GT(count, 20);
	for (const auto& line : log.lines) ADD_FAILURE() << line.message;
}
