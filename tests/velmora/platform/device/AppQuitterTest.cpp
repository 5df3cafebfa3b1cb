#include "velmora/platform/device/AppQuitter.h"

#include "kit/AppFixture.h"
#include "velmora/engine/App.h"
#include "velmora/engine/scene/Object.h"

namespace {

class AppQuitterTest : public AppFixture {
protected:
	struct FrameCounter : Component {
		int* frames = nullptr;
		void OnUpdate() override { ++*frames; }
	};

	// Of three.
	int FramesAfter(IAppQuitter& quitter) {
		int frames = 0;
		App app;
		app.data = folder.path();
		app.frames = 3;
		app.registerComponents = [] {};
		app.start = [&] {
			Object::Make("Counter").Add<FrameCounter>().frames = &frames;
			quitter.Quit();
		};
		app.Run();
		return frames;
	}
};

} // namespace

TEST_F(AppQuitterTest, TheDefaultKeepsTheAppAliveAndTheEnginesEndsIt) {
	EXPECT_EQ(FramesAfter(IAppQuitter::Current()), 3);
	EngineAppQuitter ending;
	EXPECT_EQ(FramesAfter(ending), 0);
}
