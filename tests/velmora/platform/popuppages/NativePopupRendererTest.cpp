#include "velmora/platform/popuppages/renderer/NativePopupRenderer.h"

#include "velmora/engine/Engine.h"
#include "velmora/engine/EngineComponents.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/platform/core/logging/PlatformLoggerBuilder.h"
#include "velmora/platform/popuppages/page/PageConverter.h"
#include "velmora/platform/popuppages/renderer/ObjectConfigViewer.h"

#include <gtest/gtest.h>

using namespace velmora::Popups;

TEST(NativePopupRendererTest, OnlyInDebugModeDoObjectsShowTheirConfiguration) {
	Catalogue::Open({"build/content"});
	RegisterEngineComponents();
	Engine engine;
	const auto logger = PlatformLoggerBuilder({}, {}).Build();
	const PopupConfig page = ConvertPage(
		"<body><a href='popuptool://quit' style='width:50%;height:25%'></a></body>", {{1080, 1920}, 0, logger.get()});
	const auto viewers = [&](bool debugMode) {
		Object& root = NativePopupRenderer({*logger, {}, {}, 0}).RenderPopup(page, {}, debugMode);
		return root.FindAllInChildren<ObjectConfigViewer>(true);
	};
	EXPECT_TRUE(viewers(false).empty());
	const auto shown = viewers(true);
	ASSERT_FALSE(shown.empty());
	EXPECT_EQ(shown.back()->tagName, "a");
	EXPECT_EQ(shown.back()->sizeWidth, "50%");
	EXPECT_EQ(shown.back()->components.size(), 1u);
}
