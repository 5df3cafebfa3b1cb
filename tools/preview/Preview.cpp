/*
 * Prepares an App that sets up a small scene and shows one piece of content in it. MakePreview
 * only fills in the App; the scene is built when the App calls its start function. Show then
 * requests the language, makes the camera and the canvas, and calls the kind's function last,
 * because that needs the canvas as a parent.
 */
#include "preview/Preview.h"

#include "game/app/GameComponents.h"
#include "preview/Kinds.h"
#include "velmora/engine/picture/Camera.h"
#include "velmora/engine/picture/Canvas.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/ui/CustomEventSystem.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/platform/localization/Localization.h"

namespace {

void Show(const Kind& kind, const std::string& name) {
	// The device's language: LANG=pt_BR.UTF-8 shows whether the Portuguese texts fit.
	Localization::LoadMetaDataAsync().Forget();
	Localization::SetPreferredLanguageAsync(Localization::GetDefaultLanguageId()).Forget();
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

} // namespace

App MakePreview(const Kind& kind, const std::string& name) {
	App app;
	app.title = name;
	app.registerComponents = &RegisterGameComponents;
	// Both are captured by value, since the function runs after MakePreview has returned and its
	// references may be gone.
	app.start = [kind, name] { Show(kind, name); };
	return app;
}
