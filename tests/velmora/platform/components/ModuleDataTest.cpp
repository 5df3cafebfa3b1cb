#include "velmora/platform/components/ModuleData.h"
#include "kit/TestFolder.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/device/Files.h"

#include <gtest/gtest.h>

namespace {

struct SkyData : ModuleData {
	static constexpr const char* TypeName = "SkyData";
	std::string color;
	void List(Members& m) override {
		ModuleData::List(m);
		m("color", color);
	}
};

} // namespace

TEST(ModuleDataTest, PrefersTheFileForPhones) {
	const TestFolder folder;
	const auto load = [&] {
		Catalogue::Open({folder.path()});
		return ModuleData::Load<SkyData>();
	};
	EXPECT_FALSE(load());
	Files::WriteAllText(Files::Join(folder.path(), "SkyData.json"), R"({"color":"blue"})");
	EXPECT_EQ(load()->color, "blue");
	Files::WriteAllText(Files::Join(folder.path(), "SkyData_Android.json"), R"({"color":"red"})");
	EXPECT_EQ(load()->color, "red");
	Catalogue::Open({});
}
