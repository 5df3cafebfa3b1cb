#include "engine/App.h"
#include "engine/scene/Scenes.h"
#include "game/app/GameComponents.h"

#include <charconv>
#include <cstdio>
#include <stdexcept>

namespace {

constexpr const char* usage = "play [--frames N] [--picture FILE] [--data FOLDER] [ADDRESS]";

int ToCount(const std::string& text) {
	int count = 0;
	const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), count);
	if (error != std::errc() || end != text.data() + text.size() || count < 1) {
		throw std::invalid_argument("--frames needs a number from 1, not \"" + text + "\"");
	}
	return count;
}

// The arguments after the program's name.
void ReadOptions(int count, char** arguments, App& app) {
	for (int i = 0; i < count; ++i) {
		const std::string name = arguments[i];
		if (!name.starts_with("--")) {
			app.link = name;
			continue;
		}
		if (name != "--frames" && name != "--picture" && name != "--data") {
			throw std::invalid_argument("Unknown: " + name + "\n" + usage);
		}
		if (++i == count) throw std::invalid_argument(name + " needs a value");
		if (name == "--frames")
			app.frames = ToCount(arguments[i]);
		else if (name == "--picture")
			app.picture = arguments[i];
		else
			app.data = arguments[i];
	}
}

} // namespace

int main(int count, char** arguments) {
	try {
		App app;
		app.title = "Critters";
		app.registerComponents = &RegisterGameComponents;
		app.start = [] { Scenes::Load("Boot"); };
		ReadOptions(count - 1, arguments + 1, app);
		app.Run();
	} catch (const std::exception& error) {
		std::fprintf(stderr, "%s\n", error.what());
		return 1;
	}
}
