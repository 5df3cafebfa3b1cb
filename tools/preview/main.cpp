#include "engine/App.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Canvas.h"
#include "engine/scene/Object.h"
#include "engine/ui/CustomEventSystem.h"
#include "engine/ui/Rectangle.h"
#include "game/app/GameComponents.h"
#include "platform/localization/Localization.h"
#include "preview/Kinds.h"

#include <cstdio>
#include <filesystem>

namespace {

// Enough frames for all assets of a screen to load and every opening animation to end.
constexpr int frames = 120;

int ShowUsage() {
	std::fprintf(stderr, "preview KIND NAME [FILE.png]\n");
	for (const Kind& kind : Kinds()) std::fprintf(stderr, "  %-10s %s\n", kind.name, kind.shows);
	return 2;
}

void Show(const Kind& kind, const std::string& name) {
	// The device's language: LANG=pt_BR.UTF-8 shows whether the Portuguese texts fit.
	Velmora::Localization::LoadMetaDataAsync().Forget();
	Velmora::Localization::SetPreferredLanguageAsync(Velmora::Localization::GetDefaultLanguageId()).Forget();
	Object& camera = Object::Make("Camera");
	camera.transform().SetPosition({0, 7.2f, -5});
	camera.transform().SetAngles({30, 0, 0});
	camera.Add<Camera>();
	Object& canvas = Object::Make("Interface");
	canvas.Add<Canvas>();
	canvas.Add<Rectangle>();
	canvas.Add<CustomEventSystem>();
	kind.show(name, canvas);
}

int Run(int count, char** arguments) {
	if (count < 3 || count > 4) return ShowUsage();
	const Kind* kind = nullptr;
	for (const Kind& each : Kinds()) {
		if (each.name == std::string(arguments[1])) kind = &each;
	}
	if (!kind) return ShowUsage();

	App app;
	app.title = arguments[2];
	app.registerComponents = &RegisterGameComponents;
	app.start = [&] { Show(*kind, arguments[2]); };
	app.data = (std::filesystem::temp_directory_path() / "preview").string();
	if (count == 4) {
		app.picture = arguments[3];
		app.frames = frames;
	}
	app.Run();
	return 0;
}

} // namespace

int main(int count, char** arguments) {
	try {
		return Run(count, arguments);
	} catch (const std::exception& error) {
		std::fprintf(stderr, "%s\n", error.what());
		return 1;
	}
}
