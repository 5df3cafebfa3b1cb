#include "engine/Window.h"

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>

#include <charconv>
#include <cstdio>
#include <cstring>
#include <exception>
#include <stdexcept>
#include <string>

namespace {

struct Options {
	int frames = 0; // 0: until the window is closed
	std::string picture;
	std::string data;
};

int ToCount(const std::string& text) {
	int count = 0;
	const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), count);
	if (error != std::errc() || end != text.data() + text.size() || count < 1)
		throw std::invalid_argument("--frames needs a number from 1, not \"" + text + "\"");
	return count;
}

Options ReadOptions(int count, char** arguments) {
	Options options;
	for (int i = 1; i < count; i += 2) {
		const std::string name = arguments[i];
		if (name != "--frames" && name != "--picture" && name != "--data")
			throw std::invalid_argument("Unknown: " + name + "\nplay [--frames N] [--picture FILE] [--data FOLDER]");
		if (i + 1 == count) throw std::invalid_argument(name + " needs a value");
		const std::string value = arguments[i + 1];
		if (name == "--frames")
			options.frames = ToCount(value);
		else
			(name == "--picture" ? options.picture : options.data) = value;
	}
	return options;
}

bool IsClosed() {
	bool closed = false;
	for (SDL_Event event; SDL_PollEvent(&event);) closed |= event.type == SDL_QUIT;
	return closed;
}

void Play(const Options& options) {
	Window window("Game", 540, 960);
	for (int frame = 1; !IsClosed(); ++frame) {
		glClearColor(0.16f, 0.13f, 0.25f, 1);
		glClear(GL_COLOR_BUFFER_BIT);
		const bool last = frame == options.frames;
		if (last && !options.picture.empty()) Png::Write(options.picture, window.ReadPixels());
		window.Present();
		if (last) return;
	}
}

} // namespace

int main(int count, char** arguments) {
	try {
		Play(ReadOptions(count, arguments));
	} catch (const std::exception& error) {
		std::fprintf(stderr, "%s\n", error.what());
		return 1;
	}
}
