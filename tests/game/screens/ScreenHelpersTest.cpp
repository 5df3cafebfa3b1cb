#include "game/app/GameComponents.h"
#include "game/ui/widgets/AspectRatioHelper.h"
#include "game/ui/widgets/Callbacks.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/EngineComponents.h"
#include "velmora/engine/picture/Screen.h"
#include "velmora/engine/scene/Template.h"

#include <gtest/gtest.h>

TEST(Callbacks, RunInOrderUntilTheyAreTakenOff) {
	Engine engine;
	Button& button = Object::Make("Button").Add<Button>();
	std::string calls;
	const Token first = AddCallback(button, [&calls] { calls += "a"; });
	AddCallback<int>(button, [&calls](int value) { calls += ToText(value); }, 7);
	AddCallback<int>(button, {}, 8);
	button.Invoke();
	RemoveCallback(first);
	button.Invoke();
	ResetCallback(button);
	button.Invoke();
	EXPECT_EQ(calls, "a77");
}

TEST(AspectRatioHelper, OnlyNarrowScreensFollowTheWidthAlone) {
	RegisterEngineComponents();
	RegisterGameComponents();
	const auto scene = Template::Read(
		R"(<Object name="Scene"> <Canvas matchWeight="0.5"/> <AspectRatioHelper canvasScaler="Scene"/> </Object>)",
		"Scene.xml", {});
	for (const auto& [width, height, weight] :
		{std::tuple(1080, 2400, 0.f), std::tuple(462, 1000, 0.5f), std::tuple(1080, 1920, 0.5f)}) {
		Engine engine;
		Screen::Fit(width, height);
		EXPECT_EQ(scene->Instantiate().Find<Canvas>()->matchWeight(), weight) << width << " x " << height;
	}
}
