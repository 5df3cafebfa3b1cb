/*
 * The command line of the preview: finds the kind by its name, builds the App for it and runs it.
 * A third argument names a picture file and limits the run to a fixed number of frames. The exit
 * code is 2 for wrong usage, 1 for an exception and 0 otherwise.
 */
#include "preview/Kinds.h"
#include "preview/Preview.h"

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

int Run(int count, char** arguments) {
	if (count < 3 || count > 4) return ShowUsage();
	const Kind* kind = nullptr;
	for (const Kind& each : Kinds()) {
		// One side has to be a std::string, or this would compare two addresses instead of the
		// texts.
		if (each.name == std::string(arguments[1])) kind = &each;
	}
	if (!kind) return ShowUsage();

	App app = MakePreview(*kind, arguments[2]);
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
